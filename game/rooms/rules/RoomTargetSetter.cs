/*
 * Keeps a set of item ids that Contains answers from. The set is rebuilt from the room's next
 * price after a view of a room, a pick or a finished load. Init and DeInit must stay paired, with
 * the same handlers in both.
 */
namespace Vantor.Game;

/// <summary>Marks as wanted what the next steps of the background room cost.</summary>
public class RoomTargetSetter : AbstractTargetsSetter
{
    readonly HashSet<int> _items = [];

    public override event Action OnTargetsChanged;

    public override void Init()
    {
        InteriorViewController.OnRoomWasView += RoomWasView;
        InteriorController.OnVariantPicked += Refresh;
        Player.OnLoadFinished += OnLoadFinished;
    }

    public override void DeInit()
    {
        InteriorViewController.OnRoomWasView -= RoomWasView;
        InteriorController.OnVariantPicked -= Refresh;
        Player.OnLoadFinished -= OnLoadFinished;
    }

    public override bool Contains(ItemData item) => _items.Contains(item.ID);

    /// <summary>
    /// The three handlers end here, so a subclass that overrides this changes the room for all of
    /// them.
    /// </summary>
    public virtual void Refresh() => WantPricesOf(RoomBackgroundController.Room);

    /// <summary>Replaces the wanted items. The room may be null.</summary>
    protected void WantPricesOf(IRoom room)
    {
        _items.Clear();
        foreach (var item in room?.GetNextPrice() ?? [])
            _items.Add(item.id);
    }

    void RoomWasView(IRoom room, InteriorView view) => Refresh();

    void OnLoadFinished(Player player, bool isFirstLoad) => Refresh();

    void Refresh(IRoom room, string item, string variant)
    {
        Refresh();
        // Raised after the set is rebuilt, so listeners that call Contains see the new prices.
        OnTargetsChanged.Execute();
    }
}
