namespace Vantor.Engine;

/// <summary>
/// The window as the engine sees it, or a stand-in without one. What the player did is read once a frame, by <see cref="Poll"/>,
/// and stays as it is until the next. Points are pixels from the bottom left.
/// </summary>
public interface IWindowDevice
{
    /// <summary>Takes in what happened since the last call.</summary>
    void Poll();

    int Width { get; }
    int Height { get; }

    /// <summary>Pixels an inch.</summary>
    float Dpi { get; }

    /// <summary>Frames a second that the display shows.</summary>
    int RefreshRate { get; }

    bool IsMinimised { get; }

    /// <summary>The player asked for the window to be closed.</summary>
    bool CloseAsked { get; }

    Vector2 PointerPosition { get; }

    /// <summary>Whether the main button of the mouse is down.</summary>
    bool PointerHeld { get; }

    /// <summary>Steps that the wheel was turned in this frame, away from the player above 0.</summary>
    float Wheel { get; }

    /// <summary>Fingers on the screen. A mouse is none.</summary>
    int TouchCount { get; }

    (int Id, Vector2 Position) Touch(int index);

    bool IsHeld(Key key);

    /// <summary>The text typed in this frame.</summary>
    string Typed { get; }

    /// <summary>Keys pressed in this frame, also again while held, for editing texts.</summary>
    IReadOnlyList<Key> Pressed { get; }

    string Clipboard { get; set; }

    /// <summary>False hides the system's mouse pointer over the window, for a game that draws its own.</summary>
    bool ShowsPointer { get; set; }

    /// <summary>Keeps the display from going dark.</summary>
    bool NeverSleep { get; set; }

    /// <summary>Hands an address to the system. The caller has checked it.</summary>
    void OpenLink(string url);

    /// <summary>What the window shows: RGBA, the bottom row first.</summary>
    byte[] ReadPixels();
}
