using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Darkens the view of an entity while the area under it is locked.</summary>
public class AreaShadow : SceneComponent, IEntityView
{
    public static readonly Color ColorShadow = new(0.65f, 0.65f, 0.65f);

    [Description("left out, all pictures of the view")]
    public SpritePainter[] Targets = [];

    Area owner;
    bool isDark;

    public void Init(EntityBase _base, EntityData _data)
    {
        Leave();
        if (_base == null)
            return;
        // It listens to an open area too: a load creates the entities before it knows which areas are open.
        owner = AreaManager.FindArea(_base.ViewObjectPosition);
        if (owner != null)
            owner.OnUnlocked += OnUnlocked;
        OnUnlocked(owner == null || owner.Unlocked);
    }

    public void OnUnlocked(bool unlocked)
    {
        if (isDark != unlocked)
            return;
        isDark = !unlocked;
        foreach (var target in Targets.Length > 0 ? Targets : [.. SceneObject.GetAllBelow<SpritePainter>(true)])
            if (target != null)
                target.Color = (isDark ? ColorShadow : Color.White).WithAlpha(target.Color.A);
    }

    protected override void WhenDestroyed() => Leave();

    void Leave()
    {
        if (owner != null)
            owner.OnUnlocked -= OnUnlocked;
        owner = null;
    }
}
