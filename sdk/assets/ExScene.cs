namespace Vantor.SDK;

public static class ExScene
{
    public static bool IsLoading(this Scene _scene) => _scene.IsLoading;

    /// <summary>Whether this is a scene in which a tool previews one object. The game has no such scenes.</summary>
    public static bool IsPreviewScene(this Scene _scene) => false;

    /// <inheritdoc cref="IsPreviewScene"/>
    public static bool IsPreviewObject(this SceneObject _object) => false;

    /// <inheritdoc cref="IsPreviewScene"/>
    public static bool IsPreviewObject(this SceneComponent _component) => false;
}
