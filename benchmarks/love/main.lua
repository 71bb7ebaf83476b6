-- Draws moving images as it is told: a line "count size kind frames" gives the milliseconds of the fastest frame.
local ffi = require("ffi")
ffi.cdef("void glFinish(void);")
local gl = ffi.load("libGL.so.1")

local page = 2048
local atlases = {}
for i = 1, 4 do
    local data = love.image.newImageData(page, page)
    data:mapPixel(function(x, y) return x / page, y / page, i / 4, (x + y) % 7 < 5 and 1 or 0.5 end)
    atlases[i] = love.graphics.newImage(data)
end

local function makeScene(count, size)
    local random, scene = love.math.random, {}
    for i = 1, count do
        local x, y = random(0, 3) * 512, random(0, 3) * 512
        scene[i] = {
            atlas = random(4),
            quad = love.graphics.newQuad(x, y, size, size, page, page),
            x = random() * (640 - size), y = random() * (960 - size),
            dx = random() * 4 - 2, dy = random() * 4 - 2,
        }
    end
    return scene
end

local function move(image, size)
    image.x, image.y = image.x + image.dx, image.y + image.dy
    if image.x < 0 or image.x > 640 - size then image.dx = -image.dx end
    if image.y < 0 or image.y > 960 - size then image.dy = -image.dy end
end

local function drawEach(scene, size)
    for _, image in ipairs(scene) do
        move(image, size)
        love.graphics.draw(atlases[image.atlas], image.quad, image.x, image.y)
    end
end

local function drawBatch(scene, size, batch)
    for i, image in ipairs(scene) do
        move(image, size)
        batch:set(i, image.quad, image.x, image.y)
    end
    love.graphics.draw(batch)
end

function love.run()
    return function()
        local line = io.read("*l")
        if not line then return 0 end
        local count, size, kind, frames = line:match("(%d+) (%d+) (%a+) (%d+)")
        count, size = tonumber(count), tonumber(size)
        local scene, batch = makeScene(count, size)
        if kind == "batch" then
            batch = love.graphics.newSpriteBatch(atlases[1], count, "stream")
            for _, image in ipairs(scene) do batch:add(image.quad, image.x, image.y) end
        end
        local best = math.huge
        for _ = 1, tonumber(frames) do
            local start = love.timer.getTime()
            love.graphics.origin()
            love.graphics.clear(0, 0, 0, 1)
            if batch then drawBatch(scene, size, batch) else drawEach(scene, size) end
            love.graphics.present()
            gl.glFinish()
            best = math.min(best, (love.timer.getTime() - start) * 1000)
        end
        print(best)
        io.stdout:flush()
    end
end
