namespace Vantor.SDK;

/// <summary>Wraps a transform as a position. It keeps the first position when the transform is destroyed.</summary>
public class GOWrapper(Transform trans) : IObjectGetter, IPositionDefine
{
    readonly Vector3 initPosition = trans.Position;

    public GOWrapper(SceneObject shown) : this(shown.Transform) { }

    /// <summary>Never raised.</summary>
    public event Action OnGameObjectChanged { add { } remove { } }

    public Vector3 Position => trans == null ? initPosition : trans.Position;

    public SceneObject GetGameObject() => trans == null ? null : trans.SceneObject;
}
