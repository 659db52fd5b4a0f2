namespace Vantor.Engine;

/// <summary>The mouse or the first finger, as it was when the frame began. Points are pixels from the bottom left.</summary>
public static class Pointer
{
    static Vector2 mouse;
    static bool backHeld, backCounts;

    public static Vector2 Position { get; private set; }

    /// <summary>The main button is down, or a finger is on the screen.</summary>
    public static bool Held { get; private set; }

    /// <summary>True in the one frame in which it went down or up.</summary>
    public static bool WentDown { get; private set; }
    public static bool WentUp { get; private set; }

    /// <summary>The number of fingers on the screen. A mouse does not count.</summary>
    public static int TouchCount => App.Window.TouchCount;

    /// <summary>The steps of the mouse wheel in this frame; positive is away from the player.</summary>
    public static float Wheel => App.Window.Wheel;

    /// <summary>Pixels per inch.</summary>
    public static float Dpi => App.Window.Dpi;

    public static Vector2 ScreenSize => new(App.Window.Width, App.Window.Height);

    /// <summary>The part of the window that nothing covers. It is the whole window unless a test sets it.</summary>
    public static Rect SafeArea { get => field.Width > 0 ? field : new(Vector2.Zero, ScreenSize); set; }

    /// <summary>True in the one frame in which the back key (Escape) went down or up.</summary>
    public static bool BackDown { get; private set; }
    public static bool BackUp { get; private set; }

    /// <summary>Returns a finger on the screen. Its id stays the same until it is lifted.</summary>
    public static (int Id, Vector2 Position) Touch(int index) => App.Window.Touch(index);

    /// <summary>Moves and presses the pointer of a stand-in window as a player would; the next frame sees it.</summary>
    public static void Simulate(Vector2 position, bool held)
    {
        if (App.Window is not HeadlessWindow window)
            throw new InvalidOperationException($"Only a {nameof(HeadlessWindow)} can be played by code: put one into {nameof(App)}.{nameof(App.Window)} first.");
        (window.PointerPosition, window.PointerHeld) = (position, held);
    }

    /// <summary>Consumes this frame's press of the back key, so code that runs later does not see it.</summary>
    internal static void TakeBack() => BackDown = backCounts = false;

    /// <summary>Reads the window's input since the last frame.</summary>
    internal static void Read()
    {
        IWindowDevice window = App.Window;
        bool isTouched = window.TouchCount > 0, wasHeld = Held;
        // After a touch the pointer stays where the finger left, until a mouse moves.
        if (isTouched)
            Position = window.Touch(0).Position;
        else if (window.PointerPosition != mouse || window.PointerHeld)
            Position = window.PointerPosition;
        mouse = window.PointerPosition;
        Held = isTouched || window.PointerHeld;
        (WentDown, WentUp) = (Held && !wasHeld, wasHeld && !Held);

        bool isBackHeld = window.IsHeld(Key.Escape), wasBackHeld = backHeld;
        backHeld = isBackHeld;
        BackUp = backCounts && !isBackHeld;
        // During text input the back key only ends the input.
        BackDown = isBackHeld && !wasBackHeld && !TextInput.IsAnyEditing;
        backCounts = BackDown || (backCounts && isBackHeld);
    }

    // After the window has read its own events.
    [AtStart(StartPhase.BeforeFirstScene)]
    static void Start() => GameLoop.Add(FramePhase.Window, 100, Read);
}
