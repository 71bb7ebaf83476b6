function love.conf(t)
    t.window.width, t.window.height, t.window.vsync = 640, 960, 0
    t.modules.audio, t.modules.sound, t.modules.physics, t.modules.joystick = false, false, false, false
end
