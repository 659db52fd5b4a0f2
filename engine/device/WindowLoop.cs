namespace Vantor.Engine;

/// <summary>Runs the game in <see cref="App.Window"/>: polls the window's events and then runs a frame.</summary>
public static class WindowLoop
{
    /// <summary>Runs one frame, `delta` seconds after the last. Returns false when the game has ended.</summary>
    public static bool Frame(float delta)
    {
        var window = App.Window;
        window.Poll();
        GameLoop.Resize(window.Width, window.Height);
        GameLoop.Pause(window.IsMinimised);
        GameLoop.Frame(delta);
        if (window.CloseAsked || App.QuitAsked)
            GameLoop.Quit();
        return !App.IsQuitting;
    }
}
