namespace Vantor.Game;

/// <summary>
/// Plays the sounds of lifting, moving and flipping a thing, and the dust when it lands. The main interface and all bubbles make room meanwhile, because
/// they would cover a small thing, or the buttons over one near the edge of the screen. When these would lie outside the view, it follows them.
/// </summary>
public sealed class CarryFeel : SceneComponent
{
    /// <summary>Seconds in which a carried thing sinks to the ground.</summary>
    const float LandingTime = 0.15f;

    /// <summary>The map object raises single pictures above the cells of the placement. This does the same for a group of pictures.</summary>
    const int GroupLift = 300;

    /// <summary>The row of buttons over a thing reaches so far to both sides and up. The unit is the size of a bubble.</summary>
    const float ButtonsToSide = 1.5f, ButtonsUp = 1.3f;

    /// <summary>What stays free at the edges of the view, as a fraction of it.</summary>
    const float Margin = 0.02f;

    [Stored, Sound, Description("the sound when an object is lifted")] string lift = "item-pop";
    [Stored, Sound, Description("the sound when a carried object moves on")] string step = "tap";
    [Stored, Sound, Description("the sound when an object is put down")] string land = "build-placed";
    [Stored, Description("the effect at the corners of an object that is put down")] string dust = "DustSmall";

    [Stored, UIPart, Description("the parts of the main interface that make room")] string[] hiddenParts = [];

    MapObject carried;
    SortGroup group;
    Vector3 lastPlace;

    /// <summary>Whether it still stands where the game has put it for the player.</summary>
    bool isOffered;

    protected override void WhenEnabled()
    {
        Map.OnDragStart += OnDragStart;
        Map.OnDragCellProgress += OnMoved;
        Map.OnDragFinalize += OnPutDown;
        Map.OnConfirmUIRequested += BringIntoView;
    }

    protected override void WhenDisabled()
    {
        Map.OnDragStart -= OnDragStart;
        Map.OnDragCellProgress -= OnMoved;
        Map.OnDragFinalize -= OnPutDown;
        Map.OnConfirmUIRequested -= BringIntoView;
        GUIManager.UIReset(this);
    }

    // The map raises this again for every flip and every new grip.
    void OnDragStart(IMapObject dragged)
    {
        lastPlace = dragged.transform.Position;
        Sound.Play(lift, lastPlace);
        isOffered = !Pointer.Held && (isOffered || !ReferenceEquals(dragged, carried));
        if (ReferenceEquals(dragged, carried))
            return;
        carried = dragged as MapObject;
        if (carried != null && Bubbles.GetBubbleNode(carried.Transform) is var buttons)
        {
            buttons.IsNeeded = true;
            buttons.UpdateHidden();
        }
        GUIManager.UIHide(this, hiddenParts);
        group = dragged.gameObject.GetBelow<SortGroup>();
        if (group != null)
            group.SortOrder += GroupLift;
    }

    void OnMoved(IMapObject dragged, IList<Node> nodes, bool isAllowed)
    {
        if (carried != null)
            carried.IsCarriedFaintly = !isAllowed || IsHidden(carried);
        if (dragged.transform.Position == lastPlace)
            return;
        lastPlace = dragged.transform.Position;
        Sound.Play(step, lastPlace, volume: 0.35f);
    }

    void BringIntoView(bool isQuestionShown)
    {
        if (isQuestionShown && carried != null)
            StartCoroutine(BringIntoView(carried));
    }

    IEnumerator BringIntoView(MapObject thing)
    {
        var camera = GameCamera.Instance;
        // After a window, the view may still be on its way back.
        while (camera.IsZooming)
            yield return null;
        if (thing == null || thing != carried)
            yield break;
        var (size, radius, bubble, aspect) = (thing.Size, thing.Size.xz().Length() / 2, Bubbles.GetBubblesScale(), GameCamera.Camera.Aspect);
        // From near, a large thing and its buttons do not fit into the view.
        var needed = camera.ZoomResultToZoom(MathF.Max(radius / aspect, radius + (size.Y + ButtonsUp * bubble) / 2) * (1 + Margin * 2));
        if (camera.zoom < needed)
            camera.Zoom(needed);
        var height = GameCamera.Camera.Size * 2;
        // The buttons of some things hang beside their middle.
        var aside = Vector3.Dot(Bubbles.GetBubbleNode(thing.Transform).Transform.Position - thing.Transform.Position, GameCamera.Transform.Right);
        // Where the game offers a place, the main interface must not cover it afterwards. Only a thing that fills the view has to lie below it.
        var covered = isOffered && size.Y + 2 * radius / aspect < height / 2 ? CoversMap.FindMargins(hasSign: true) : Vector4.Zero;
        camera.ShowWhole(thing, Vector4.Max(new(RoomBeside(-aside), Margin, RoomBeside(aside), Margin + ButtonsUp * bubble / height), covered));

        float RoomBeside(float away) => Margin + MathF.Max(ButtonsToSide * bubble + away - radius, 0) / (height * aspect);
    }

    void OnPutDown(IMapObject dragged)
    {
        if (group != null)
            group.SortOrder -= GroupLift;
        GUIManager.UIReset(this);
        if (carried != null)
        {
            carried.IsCarriedFaintly = false;
            Bubbles.GetBubbleNode(carried.Transform).IsNeeded = false;
        }
        var landing = carried;
        (carried, group) = (null, null);
        this.CallTimeout(() => Land(landing), LandingTime);
    }

    /// <summary>Whether a flat thing will lie behind another. The roof of a taller one is seen anyway.</summary>
    static bool IsHidden(MapObject thing) => thing.Size.Y < 1
        && Map.Instance.GetObject(GameCamera.PointFlattenHeight(thing.Transform.Position + new Vector3(0, thing.Size.Y / 2, 0))) is { } front && !ReferenceEquals(front, thing);

    void Land(MapObject thing)
    {
        if (thing == null)
            return;
        // The bubbles may have stayed hidden, for the shop or for the next thing.
        Bubbles.GetBubbleNode(thing.Transform).UpdateHidden();
        Sound.Play(land, thing.Transform.Position);
        // The middle of a large thing is hidden, so the dust rises at the three corners in front.
        var half = thing.Size.SetY(0) * 0.4f;
        foreach (var corner in (ReadOnlySpan<Vector3>)[-half, half.SetX(-half.X), half.SetZ(-half.Z)])
            Effects.Play(thing.Transform.Position + corner, dust);
    }
}
