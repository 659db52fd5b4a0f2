namespace Vantor.Engine;

/// <summary>
/// The engine's view of the window. Input is read once per frame by <see cref="Poll"/> and stays unchanged until the next call. Points are pixels
/// from the bottom left.
/// </summary>
public interface IWindowDevice
{
    /// <summary>Reads the input that has arrived since the last call.</summary>
    void Poll();

    int Width { get; }
    int Height { get; }

    /// <summary>Pixels per inch.</summary>
    float Dpi { get; }

    /// <summary>The display's frames per second.</summary>
    float RefreshRate { get; }

    bool IsMinimised { get; }

    /// <summary>The player asked for the window to be closed.</summary>
    bool CloseAsked { get; }

    Vector2 PointerPosition { get; }

    /// <summary>Whether the main button of the mouse is down.</summary>
    bool PointerHeld { get; }

    /// <summary>The steps of the mouse wheel in this frame; positive is away from the player.</summary>
    float Wheel { get; }

    /// <summary>The number of fingers on the screen. A mouse does not count.</summary>
    int TouchCount { get; }

    (int Id, Vector2 Position) Touch(int index);

    bool IsHeld(Key key);

    /// <summary>The text typed in this frame.</summary>
    string Typed { get; }

    /// <summary>The keys pressed in this frame, with auto-repeat, for editing text.</summary>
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
