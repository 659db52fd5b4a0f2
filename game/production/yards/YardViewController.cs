namespace Vantor.Game;

/// <summary>Shows whether the animals of a yard are busy: it sets "on" in its animator, and can let an idle yard doze.</summary>
public class YardViewController : SceneComponent, IEntityView
{
    static readonly int On = Maths.Hash("on");

    [Stored, MayBeLeftOut, Description("its parameter \"on\" is true while an animal has a job or a product")]
    Animator anim;

    [Stored, Description("shows a bubble while all animals are hungry")]
    bool useBubble;

    [Stored, Description("the bubble that shows while it is idle")] BubbleType FreeBubbleType = BubbleType.Zzz;

    EntityYard owner;
    Bubble freeBubble;

    public void Init(EntityBase entity, EntityData entityData)
    {
        Release();
        owner = entity as EntityYard;
        if (owner == null)
            return;
        if (useBubble && entity.BubbleNode is var node && node != null)
        {
            var group = node.GroupAdd(FreeBubbleType, 0, true);
            freeBubble = group.AddPrefab(FreeBubbleType);
            group.OnShow += _ => CheckState();
        }
        EntityYard.OnStart += OnYardChanged;
        EntityYard.OnReady += OnYardChanged;
        EntityYard.OnIdle += OnYardChanged;
    }

    public void CheckState()
    {
        if (owner == null)
            return;
        if (freeBubble != null && owner.IsIdle())
            freeBubble.Show();
        else if (freeBubble != null)
            freeBubble.Hide();
        anim.SetBool(On, owner.IsWorking());
    }

    protected override void WhenStarted() => CheckState();

    protected override void WhenDestroyed() => Release();

    void Release()
    {
        EntityYard.OnStart -= OnYardChanged;
        EntityYard.OnReady -= OnYardChanged;
        EntityYard.OnIdle -= OnYardChanged;
    }

    void OnYardChanged(EntityYard yard)
    {
        if (yard == owner)
            CheckState();
    }
}
