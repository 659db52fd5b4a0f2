namespace Vantor.SDK;

/// <summary>
/// Gives houses of one kind different colours, and each house always the same ones. It works where the model says what is painted, which makes
/// the picture `map/NAME-paint`.
/// </summary>
public class HouseColors : SceneComponent, IEntityView, IEarlyEntityView, ITemplateLoaded
{
    [Description("the whole house")] public SpritePainter body;
    [Description("what is painted")] public SpritePainter paint;

    [Description("the colours of the paint. The first house keeps those of its picture")] public Color[] Paints = [];
    [Description("a faint colour on the whole house for each paint")] public Color[] Tints = [];

    void ITemplateLoaded.TemplateLoaded()
    {
        // What several views share has no picture of its own.
        if (paint == null)
            return;
        paint.Sprite = AssetStore.Load<Sprite>($"map/{ObjectName}-paint");
        paint.SceneObject.SetActive(false);
    }

    public void Init(EntityBase _base, EntityData _data) { }

    /// <summary>The colours are there before anything shades them.</summary>
    public void InitEarly(EntityBase _base, EntityData _data)
    {
        // Ids would not do as a seed: two houses with many things built between them could look alike.
        List<EntityBase> houses = [.. _base.Controller.GetEntities(_data)];
        // A tent counts as the house that it builds, but takes no colours from those that stand.
        houses.RemoveAll(static house => house is IEntityBuilder);
        var look = houses.IndexOf(_base) % (Paints.Length + 1) - 1;
        if (paint.Sprite == null || look < 0)
            return;
        (paint.Color, body.Color) = (Paints[look], Tints.Get(look, Color.White));
        paint.SceneObject.SetActive(true);
    }
}
