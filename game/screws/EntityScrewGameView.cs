namespace Vantor.Game;

/// <summary>Starts the screw puzzle on a tap.</summary>
public class EntityScrewGameView : SceneComponent, IEntityView
{
    const string BubbleKey = "ind";

    [Stored, Description("hangs in a bubble while the puzzle can be played; without it there is no bubble")] Sprite readyIcon;

    EntityBase entity;
    ComponentMapObjectData _mapObject;
    ComponentRepairableData _repairableData;
    bool showsBubble;

    public void Init(EntityBase _base, EntityData _data)
    {
        Unsubscribe();
        if (_base is not EntityScrewGame)
            return;
        entity = _base;
        _repairableData = _base.GetData<ComponentRepairableData>();
        _mapObject = _base.GetData<ComponentMapObjectData>();
        _mapObject.OnSelectFirst += OnSelect;
        if (readyIcon != null)
            Clocks.OnTick += RefreshBubble;
    }

    public bool OnSelect(bool isCurrentPlayer)
    {
        if (!isCurrentPlayer || _repairableData is not { IsRepaired: true })
            return false;
        UIStartWoodsButton.StartOrOfferSpeedUp();
        return true;
    }

    protected override void WhenDestroyed() => Unsubscribe();

    void Unsubscribe()
    {
        if (_mapObject != null)
            _mapObject.OnSelectFirst -= OnSelect;
        Clocks.OnTick -= RefreshBubble;
    }

    void RefreshBubble()
    {
        var isReady = _repairableData is { IsRepaired: true } && entity.Player.IsCurrent && !PlayerBolts.Current.IsCoolingDown;
        if (isReady == showsBubble || entity.BubbleNode == null)
            return;
        showsBubble = isReady;
        if (isReady)
            entity.BubbleNode.GroupAdd(BubbleKey).Icon(readyIcon).AddOnClick(_mapObject.OnObjectSelect);
        else
            entity.BubbleNode.GroupRemove(BubbleKey);
    }
}
