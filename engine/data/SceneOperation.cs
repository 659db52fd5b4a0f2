namespace Vantor.Engine;

/// <summary>A scene that is being loaded or unloaded.</summary>
public sealed class SceneOperation : IWaitable
{
    internal SceneOperation(Scene scene) => Scene = scene;

    public Scene Scene { get; internal set; }

    /// <summary>From 0 to 1; a scene that may not be activated yet waits at 0.9.</summary>
    public float Progress { get; internal set; }
    public bool IsDone { get; internal set; }

    /// <summary>Of several loads, the one with the higher number comes first.</summary>
    public int Priority { get; set; }

    /// <summary>While false, the loaded scene is not activated.</summary>
    public bool ActivateWhenLoaded { get; set; } = true;

    /// <summary>Raised once, when it is done.</summary>
    public event Action<SceneOperation>? Completed;

    internal void End()
    {
        Progress = 1;
        IsDone = true;
        Completed?.Invoke(this);
    }
}
