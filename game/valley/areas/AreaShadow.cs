namespace Vantor.Game;

/// <summary>Darkens the view of an entity, or a construction site of the scene, while the area under it is locked.</summary>
public class AreaShadow : SceneComponent, IEntityView
{
    public static readonly Color ColorShadow = new(0.65f, 0.65f, 0.65f);

    [Description("left out, all pictures of the view")]
    public SpritePainter[] Targets = [];

    Area owner;
    (SpritePainter Painter, Color Own)[] shaded;

    public void Init(EntityBase _base, EntityData _data)
    {
        Leave();
        // What is being bought may hang over locked land, but can only be built on open land.
        if (_base == null || _base.IsTemporary)
            return;
        // It listens to an open area too: a load creates the entities before it knows which areas are open.
        Enter(AreaManager.FindArea(_base.ViewObjectPosition));
    }

    public void OnUnlocked(bool unlocked)
    {
        if (unlocked == (shaded == null))
            return;
        if (!unlocked)
            shaded = Array.ConvertAll(Targets.Length > 0 ? Targets : [.. SceneObject.GetAllBelow<SpritePainter>(true)], static target => (target, target.Color));
        foreach (var (painter, own) in shaded)
            if (painter != null)
                painter.Color = (unlocked ? own : own * ColorShadow).WithAlpha(painter.Color.A);
        if (unlocked)
            shaded = null;
    }

    // An object of the scene belongs to no entity, so nothing calls Init for it.
    protected override void WhenStarted()
    {
        if (SceneObject.Get<SceneSiteView>() != null && AreaManager.Instance != null)
            Enter(AreaManager.Instance.Areas.Find(area => area.IsInside(Transform.Position)));
    }

    protected override void WhenDestroyed() => Leave();

    void Enter(Area area)
    {
        owner = area;
        if (owner != null)
            owner.OnUnlocked += OnUnlocked;
        OnUnlocked(owner == null || owner.Unlocked);
    }

    void Leave()
    {
        if (owner != null)
            owner.OnUnlocked -= OnUnlocked;
        owner = null;
    }
}
