using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Groundwork;

public sealed unsafe partial class WindowHost
{
    /// <summary>Window units are not pixels on dense screens; the mouse is told in units.</summary>
    float Density => SDL_GetWindowPixelDensity(window);

    void TakeEvents()
    {
        ClearEdges();
        SDL_Event one;
        while (SDL_PollEvent(&one))
            switch (one.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: open = false; break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: FitPicture(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: FrameLoop.TellFocus(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: LiftAll(); FrameLoop.TellFocus(false); break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: FrameLoop.TellPause(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED: FrameLoop.TellPause(false); break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION: MoveTo(one.motion.x, one.motion.y); break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN: MoveTo(one.button.x, one.button.y); Button(one.button.button, true); break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP: MoveTo(one.button.x, one.button.y); Button(one.button.button, false); break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: Input.Wheel += new Vector2(one.wheel.x, one.wheel.y); break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN when !one.key.repeat: Key(KeyOf(one.key.key), true); break;
                case SDL_EventType.SDL_EVENT_KEY_UP: Key(KeyOf(one.key.key), false); break;
            }
    }

    static void ClearEdges()
    {
        Input.DownKeys.Clear();
        Input.UpKeys.Clear();
        Input.DownButtons = Input.UpButtons = 0;
        Input.Wheel = default;
    }

    static void LiftAll()
    {
        foreach (var key in Input.HeldKeys) Input.UpKeys.Add(key);
        Input.HeldKeys.Clear();
        (Input.UpButtons, Input.HeldButtons) = (Input.HeldButtons, 0);
    }

    void MoveTo(float x, float y) => Input.Position = new(x * Density, ScreenSpace.Height - y * Density);

    static void Button(byte number, bool down)
    {
        int bit = 1 << (number switch { 1 => 0, 3 => 1, 2 => 2, _ => number - 1 });
        if (down) { Input.HeldButtons |= bit; Input.DownButtons |= bit; } else { Input.HeldButtons &= ~bit; Input.UpButtons |= bit; }
    }

    static void Key(Key key, bool down)
    {
        if (key == Groundwork.Key.None) return;
        if (down) { Input.HeldKeys.Add(key); Input.DownKeys.Add(key); } else { Input.HeldKeys.Remove(key); Input.UpKeys.Add(key); }
    }

    static Key KeyOf(SDL_Keycode code)
    {
        int number = (int)code;
        return code switch
        {
            >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Groundwork.Key.A + (number - 'a'),
            >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Groundwork.Key.N0 + (number - '0'),
            >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Groundwork.Key.F1 + (number - (int)SDL_Keycode.SDLK_F1),
            SDL_Keycode.SDLK_ESCAPE => Groundwork.Key.Escape,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Groundwork.Key.Enter,
            SDL_Keycode.SDLK_TAB => Groundwork.Key.Tab,
            SDL_Keycode.SDLK_SPACE => Groundwork.Key.Space,
            SDL_Keycode.SDLK_BACKSPACE => Groundwork.Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Groundwork.Key.Delete,
            SDL_Keycode.SDLK_LEFT => Groundwork.Key.Left,
            SDL_Keycode.SDLK_RIGHT => Groundwork.Key.Right,
            SDL_Keycode.SDLK_UP => Groundwork.Key.Up,
            SDL_Keycode.SDLK_DOWN => Groundwork.Key.Down,
            SDL_Keycode.SDLK_HOME => Groundwork.Key.Home,
            SDL_Keycode.SDLK_END => Groundwork.Key.End,
            SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Groundwork.Key.Shift,
            SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL or SDL_Keycode.SDLK_LGUI or SDL_Keycode.SDLK_RGUI => Groundwork.Key.Control,
            SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT => Groundwork.Key.Alt,
            _ => Groundwork.Key.None,
        };
    }

    void JoinDevice() { }
}
