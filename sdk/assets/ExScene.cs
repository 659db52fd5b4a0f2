namespace Vantor.SDK;

public static class ExScene
{
    public static bool IsLoading(this Scene _scene) => _scene.IsLoading;

    /// <summary>Scenes in which tools show a single thing; the game has none.</summary>
    public static bool IsPreviewScene(this Scene _scene) => false;

    /// <inheritdoc cref="IsPreviewScene"/>
    public static bool IsPreviewObject(this SceneObject _object) => false;

    /// <inheritdoc cref="IsPreviewScene"/>
    public static bool IsPreviewObject(this SceneComponent _component) => false;
}
