using System.ComponentModel;

namespace Vantor.Game;

/// <summary>
/// Stands in the valley and answers a tap with a small hop and a sound. What is `movable` can be selected and turned, and carried after a long
/// press; <see cref="ThingPlaces"/> remembers where it was left.
/// </summary>
public class ValleyThing : MapCollider, IMapObjectDraggable, IMapObjectSelectable, INodeChecker
{
    [Stored] bool movable;

    [Description("played by a tap; several sounds whose names end in -1, -2 and so on take turns")]
    [Stored, Sound] string sound = "tap-wood";

    [Stored, Description("shown by a tap, as high as the thing: see content/effects")]
    string effect = "";

    // Above all that stands on the map, and above the cells that show where there is room.
    const int LiftedOrder = 200;

    List<INodeChecker> checkers;

    public static event Action<ValleyThing, bool> OnSelected;

    public bool Draggable => movable;
    public override bool IsFlipable => movable;

    public List<INodeChecker> GetNodeCheckers() => checkers ??= [this];

    public bool IsAvailable(IMapObject mapObject, Node node) => node.Walkable && node.IsFree(mapObject);

    /// <summary>Turns it round, where its footprint allows.</summary>
    public void TurnRound()
    {
        IsFlipped = !IsFlipped;
        Map.Instance.ObjectPut(this);
        Squash(0.1f);
        AudioController.Play("item-pop", Position, 0.8f);
    }

    public override void OnTap()
    {
        base.OnTap();
        AudioController.Play(sound, Position, 1);
        if (effect.Length > 0)
            Effects.Play(Position + new Vector3(0, GetSize(true).Y * 0.6f, 0), effect);
    }

    protected override void Squash() => Squash(0.09f);

    public override void OnTapCharged()
    {
        base.OnTapCharged();
        Map.Instance.StartDrag(this);
    }

    public void Select() => OnSelected?.Invoke(this, true);
    public void Deselect() => OnSelected?.Invoke(this, false);

    public void OnDragStart()
    {
        AudioController.Play("item-pop", Position, 1);
        ScaleRoot.SceneObject.Get<SpritePainter>().SortOrder = LiftedOrder;
        Motion.LocalMove(ScaleRoot, new(0, 0.4f, 0), 0.15f);
    }

    public void OnDragEnd()
    {
        Motion.KillAll(ScaleRoot);
        Motion.LocalMove(ScaleRoot, Vector3.Zero, 0.12f, static t => t * t).OnComplete(Land);
    }

    void Land()
    {
        ScaleRoot.SceneObject.Get<SpritePainter>().SortOrder = 0;
        Squash(0.16f);
        AudioController.Play("build-placed", Position, 1);
        Effects.Play(Position, "DustSmall");
    }

    /// <summary>Flat, high, and at rest again.</summary>
    void Squash(float strength)
    {
        if (ScaleRoot == null || !IsAnimated)
            return;
        Motion.Value(this, 0, 1, 0.45f, progress =>
        {
            var flat = strength * MathF.Sin(progress * MathF.PI * 3) * (1 - progress);
            ScaleRoot.LocalScale = new((1 + flat) * (IsFlipped ? -1 : 1), 1 - flat, 1);
        });
    }
}
