-- Shows one picture on white and says when it has been seen.
local frames = 0
function love.load() picture = love.graphics.newCanvas(200, 100) end
function love.update()
    if frames == 0 then return end
    print("frame 0")
    io.flush()
    love.event.quit()
end
function love.draw()
    love.graphics.clear(1, 1, 1)
    love.graphics.draw(picture, 220, 400)
    frames = frames + 1
end
