/*
 * Ties a place on the map to the building that delivers there, by a bubble and by positions
 * recorded under the target tags. WhenStarted subscribes to the player and map events and runs
 * Init at once if the player is loaded already; otherwise OnPlayerLoaded runs it later. Init finds
 * the owner and creates the bubble, and OnTap works only while both exist. The positions go to
 * DeliveryTargetPosition, where RouteManager looks them up when it builds a route to a movable
 * target.
 */
namespace Vantor.Game;

/// <summary>A place on the map to which a building delivers. It shows a bubble, and a tap on that opens the building's window at its order.</summary>
public class DeliveryTargetViewController : SceneComponent, IClickable
{
    const string GroupKey = "delivery";

    [Stored, Id(typeof(EntityDatabase)), Description("the type of the building")] int ownerId = -1;
    [Stored, Description("the name keys of the targets at this place")] string[] targetTags = [];
    [Stored, Description("holds the bubble; pins stand here too")] BubbleNode bubbleNode;
    [Stored, Description("the window that a tap opens, if any")] TypeSerialized windowType = new();
    [Stored, Description("a tap moves the camera to the building")] bool focusOnTap;
    [Stored, Description("the building that it follows when the player moves it, if any")] EntityData movesWith;
    [Stored, Description("its place, measured from that building")] Vector3 offset;

    EntityBase owner;
    BubbleDeliveryTarget bubble;

    public void Init()
    {
        TakePlace();
        owner = PlayerEntities.Current.GetEntity(entity => entity is IHaveDeliveryTarget && entity.EntityData.ID == ownerId);
        if (owner != null)
            InitBubble();
    }

    public void InitBubble()
    {
        bubble = bubbleNode.GroupAdd(GroupKey).AddPrefab<BubbleDeliveryTarget>();
        // The cast holds because Init accepts only an entity that implements IHaveDeliveryTarget;
        // owner must be set before this is called.
        bubble.Init((IHaveDeliveryTarget)owner, targetTags);
    }

    public void ShowBubble()
    {
        bubbleNode.SetHidden(false);
        if (bubble != null)
            bubble.Show();
    }

    public void HideBubble(bool force)
    {
        if (bubble == null)
            return;
        bubble.DisposeObserver();
        bubble.Hide();
        if (force)
            bubble.SceneObject.SetActive(false);
        bubble = null;
    }

    public void OnTap()
    {
        if (Player.Active != Player.Current || owner == null || bubble == null || !bubble.IsActiveAndEnabled || owner.IsRuined)
            return;
        if (focusOnTap)
            GameCamera.Instance.Show(owner.Position);
        DeliveryBubble.OpenWindow(windowType, owner, bubble.Observer.Quest);
    }

    protected override void WhenStarted()
    {
        // Records the positions even when no player is loaded yet; Init repeats this when the
        // building can be looked up.
        TakePlace();
        Player.OnAfterLoaded += OnPlayerLoaded;
        Map.OnObjectAdd += OnObjectPlaced;
        if (Player.Current != null && Player.Current.IsLoadedSuccessfully)
            Init();
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= OnPlayerLoaded;
        Map.OnObjectAdd -= OnObjectPlaced;
        // A bubble that was never shown gets no callbacks, so it cannot release its observer itself.
        if (!ReferenceEquals(bubble, null))
            bubble.DisposeObserver();
    }

    void TakePlace()
    {
        // Moves before the tags are recorded, so that a bubble node under this object is recorded
        // at its new position.
        if (PlayerEntities.Current != null && PlayerEntities.Current.GetEntity(movesWith) is var building && building != null)
            Transform.Position = building.Position + offset;
        foreach (var tag in targetTags)
            DeliveryTargetPosition.Add(tag, bubbleNode.Transform.Position);
    }

    void OnObjectPlaced(IMapObject placed)
    {
        if (movesWith != null && placed is MapObject { data: { } data } && data.Entity.EntityData == movesWith)
            TakePlace();
    }

    void OnPlayerLoaded(Player player, bool isFirstLoad)
    {
        if (!player.IsCurrent)
            return;
        // A later load can find the bubble of the one before. It is released and switched off
        // before Init makes a new one, or two would stand here.
        HideBubble(true);
        Init();
    }
}
