using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Groundwork;

public sealed unsafe partial class WindowHost
{
    readonly Dictionary<ulong, int> fingers = [];
    Extent caret;

    /// <summary>Pixels per window unit. SDL reports mouse positions in window units.</summary>
    float PixelDensity => SDL_GetWindowPixelDensity(window);

    void ProcessEvents()
    {
        // Before the events are read, so that letters typed during the last frame aren't lost.
        UpdateTextInput();
        SDL_Event sdlEvent;
        while (ReadEvent(&sdlEvent))
            switch (sdlEvent.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: FrameLoop.End(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: OnWindowResized(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: FrameLoop.NotifyFocus(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: InputFeed.LoseFocus(); FrameLoop.NotifyFocus(false); break;
                case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE: InputFeed.LeaveWindow(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: OnMinimized(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED: OnMinimized(false); break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION when sdlEvent.motion.which != SDL_TOUCH_MOUSEID: InputFeed.Move(
                    ToPixels(sdlEvent.motion.x, sdlEvent.motion.y)); break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when sdlEvent.button.which != SDL_TOUCH_MOUSEID: InputFeed.Press(
                    ToPixels(sdlEvent.button.x, sdlEvent.button.y), GetButton(sdlEvent.button.button)); break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when sdlEvent.button.which != SDL_TOUCH_MOUSEID: InputFeed.Release(
                    ToPixels(sdlEvent.button.x, sdlEvent.button.y), GetButton(sdlEvent.button.button)); break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: InputFeed.Wheel(new(sdlEvent.wheel.x, sdlEvent.wheel.y)); break;
                case SDL_EventType.SDL_EVENT_FINGER_DOWN: InputFeed.Touch(GetFinger(sdlEvent.tfinger), FingerToPixels(sdlEvent.tfinger)); break;
                case SDL_EventType.SDL_EVENT_FINGER_MOTION: InputFeed.TouchMove(GetFinger(sdlEvent.tfinger), FingerToPixels(sdlEvent.tfinger)); break;
                case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                    InputFeed.TouchEnd(GetFinger(sdlEvent.tfinger), FingerToPixels(sdlEvent.tfinger));
                    fingers.Remove((ulong)sdlEvent.tfinger.fingerID);
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN when GetKey(sdlEvent.key) is not Key.None and var key: InputFeed.KeyDown(key,
                    sdlEvent.key.repeat, GetKey(sdlEvent.key.key)); break;
                case SDL_EventType.SDL_EVENT_KEY_UP when GetKey(sdlEvent.key) is not Key.None and var key: InputFeed.KeyUp(key); break;
                case SDL_EventType.SDL_EVENT_TEXT_INPUT: InputFeed.Text(Marshal.PtrToStringUTF8((nint)sdlEvent.text.text) ?? ""); break;
                case SDL_EventType.SDL_EVENT_TEXT_EDITING: InputFeed.SetUnfinishedText(Marshal.PtrToStringUTF8((nint)sdlEvent.edit.text)
                    ?? "", sdlEvent.edit.start, sdlEvent.edit.length); break;
            }
    }

    /// <summary>Reads the next event and tells the input how long ago it happened. Returns false if there is none.</summary>
    bool ReadEvent(SDL_Event* next)
    {
        bool isRead = SDL_PollEvent(next);
        if (isRead) context.WaitsForScreen = true;
        InputFeed.Age = isRead ? Math.Max(0, ((double)SDL_GetTicksNS() - next->common.timestamp) / 1e9) : 0;
        return isRead;
    }

    Vector2 ToPixels(float x, float y) => new(x * PixelDensity, ScreenSpace.Height - y * PixelDensity);
    static Vector2 FingerToPixels(SDL_TouchFingerEvent at) => new(at.x * ScreenSpace.Width, (1 - at.y) * ScreenSpace.Height);

    /// <summary>The game numbers fingers from 0 and reuses the numbers of lifted ones. SDL uses other ids.</summary>
    int GetFinger(SDL_TouchFingerEvent at)
    {
        if (fingers.TryGetValue((ulong)at.fingerID, out int known)) return known;
        int free = 0;
        while (fingers.ContainsValue(free)) free++;
        return fingers[(ulong)at.fingerID] = free;
    }

    static int GetButton(byte number) => number switch { 1 => 0, 3 => 1, 2 => 2, _ => number - 1 };

    /// <summary>Turns the system's text input on and off, so that all input methods work, and tells it the position of the text cursor.</summary>
    void UpdateTextInput()
    {
        if (TextInput.IsActive != SDL_TextInputActive(window))
            if (TextInput.IsActive) SDL_StartTextInput(window); else SDL_StopTextInput(window);
        if (!TextInput.IsActive || TextInput.Caret == caret) return;
        caret = TextInput.Caret;
        var area = new SDL_Rect { x = (int)(caret.X / PixelDensity), y = (int)((ScreenSpace.Height - caret.Top) / PixelDensity),
            w = (int)(caret.Width / PixelDensity) + 1, h = (int)(caret.Height / PixelDensity) };
        SDL_SetTextInputArea(window, &area, 0);
    }

    /// <summary>Connects clipboard, screen resolution and battery to the classes through which the game uses them.</summary>
    void ConnectDevice()
    {
        DeviceFacts.SetResolution = SetResolution;
        if (SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(window)) is var screen && screen is not null)
            DeviceFacts.Screen = ((int)(screen->w * screen->pixel_density), (int)(screen->h * screen->pixel_density));
        Clipboard.Read = static () => SDL_GetClipboardText();
        Clipboard.Write = static text => SDL_SetClipboardText(text);
        Input.FindLetter = static place =>
            (int)SDL_GetKeyFromScancode(SDL_Scancode.SDL_SCANCODE_A + (place - 'A'), SDL_Keymod.SDL_KMOD_NONE, true) is > ' ' and < char.MaxValue
                and var letter ? char.ToUpperInvariant((char)letter) : place;
        UpdateBattery();
    }

    static void UpdateBattery()
    {
        int charge;
        var state = SDL_GetPowerInfo(null, &charge);
        if (charge >= 0)
            DesktopPlatform.UpdateBattery(charge, state is SDL_PowerState.SDL_POWERSTATE_CHARGING or SDL_PowerState.SDL_POWERSTATE_CHARGED);
    }

    /// <summary>While the window is minimized, the computer may turn off its screen and sleep.</summary>
    static void OnMinimized(bool minimized)
    {
        if (minimized) SDL_EnableScreenSaver(); else SDL_DisableScreenSaver();
        FrameLoop.NotifyPause(minimized);
    }

    /// <summary>Letters and digits go by their place, because W A S D are only side by side on some countries' keyboards.</summary>
    internal static Key GetKey(in SDL_KeyboardEvent at) => at.scancode switch
    {
        >= SDL_Scancode.SDL_SCANCODE_A and <= SDL_Scancode.SDL_SCANCODE_Z => Key.A + (at.scancode - SDL_Scancode.SDL_SCANCODE_A),
        >= SDL_Scancode.SDL_SCANCODE_1 and <= SDL_Scancode.SDL_SCANCODE_9 => Key.N1 + (at.scancode - SDL_Scancode.SDL_SCANCODE_1),
        SDL_Scancode.SDL_SCANCODE_0 => Key.N0,
        _ => GetKey(at.key),
    };

    internal static Key GetKey(SDL_Keycode code)
    {
        int number = (int)code;
        return code switch
        {
            >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (number - 'a'),
            >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.N0 + (number - '0'),
            >= SDL_Keycode.SDLK_KP_1 and <= SDL_Keycode.SDLK_KP_9 => Key.N1 + (number - (int)SDL_Keycode.SDLK_KP_1),
            SDL_Keycode.SDLK_KP_0 => Key.N0,
            >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (number - (int)SDL_Keycode.SDLK_F1),
            SDL_Keycode.SDLK_ESCAPE => Key.Escape,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
            SDL_Keycode.SDLK_TAB => Key.Tab,
            SDL_Keycode.SDLK_SPACE => Key.Space,
            SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Key.Delete,
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_UP => Key.Up,
            SDL_Keycode.SDLK_DOWN => Key.Down,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
            SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
            SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Key.Shift,
            SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL or SDL_Keycode.SDLK_LGUI or SDL_Keycode.SDLK_RGUI => Key.Control,
            SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT => Key.Alt,
            _ => Key.None,
        };
    }
}
