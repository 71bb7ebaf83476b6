function love.conf(t)
    t.window.width, t.window.height = 640, 960
    t.window.vsync = 0
    t.modules.audio, t.modules.physics, t.modules.joystick = false, false, false
end
