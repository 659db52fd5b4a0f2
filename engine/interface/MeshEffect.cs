namespace Vantor.Engine;

/// <summary>Changes the mesh of the picture on its object, after the picture made it; several work in component order.</summary>
public abstract class MeshEffect : SceneComponent
{
    /// <summary>The picture whose mesh it changes, or null if its object has none.</summary>
    public UiPainter? Owner => SceneObject.Get<UiPainter>();

    /// <summary>Called for enabled effects whenever the picture is rebuilt.</summary>
    public virtual void ModifyMesh(VertexBuffer mesh) { }

    protected override void WhenEnabled() => MarkOwner();
    protected override void WhenDisabled() => MarkOwner();

    /// <summary>Requests a rebuild of the mesh before the next drawing.</summary>
    protected void MarkOwner()
    {
        if (Owner is { } owner)
            owner.MarkVertices();
    }
}
