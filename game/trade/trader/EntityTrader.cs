namespace Vantor.Game;

/// <summary>
/// A building at which the player buys from a stock that is renewed from time to time, and sends own goods away to be sold. Its view may
/// give it a vehicle, which is then away for as long as a sale lasts.
/// </summary>
public partial class EntityTrader : EntityBase, PushNotifications.ISender
{
    public enum Result
    {
        Success = 0,
        NotInTheList = 1,
        NotEnoughSpace = 2,
        NotEnoughMoney = 3,
        AdUnavailiable = 4,
    }

    public static readonly List<EntityTrader> Traders = [];

    [Description("the name of the boost that raises its limits")]
    public string traderEffect;

    public EffectData EffectData => string.IsNullOrEmpty(traderEffect) ? null : EffectDatabase.Get(traderEffect);

    public bool IsRepaired => !IsRuined;

    bool IsBoosted => EffectData is { IsActive: true };

    PlayerItems Inventory => PlayerItems.Get(Player);

    Expression.Arg Level => new("L", Player.level);

    public override void Init()
    {
        base.Init();
        Traders.Add(this);
        if (IsRepaired)
        {
            GenerateItems(true);
            RefreshSellingSlots();
        }
        else
            ComponentRepairable.OnRepaired += OnRepaired;
        Player.OnLevelUp += Refresh;
        Clocks.OnTick += OnTick;
        PlayerEffects.OnEffectStart += ForcedRefresh;
        PlayerEffects.OnEffectFinish += ForcedRefresh;
    }

    public override void Destroy(bool _isClearing = false, bool _removeViewObject = true)
    {
        if (IsDestroyed)
            return;
        Traders.Remove(this);
        ComponentRepairable.OnRepaired -= OnRepaired;
        Player.OnLevelUp -= Refresh;
        Clocks.OnTick -= OnTick;
        PlayerEffects.OnEffectStart -= ForcedRefresh;
        PlayerEffects.OnEffectFinish -= ForcedRefresh;
        StopTimer();
        SetVehicle(null);
        base.Destroy(_isClearing, _removeViewObject);
    }

    public IEnumerable<PushNotifications.Message> PushMessage() => !IsRepaired || string.IsNullOrEmpty(EntityData.Settings.Notification) ? null
        : [new(name, NextTimeGenerate - Clocks.time, EntityData.Settings.Notification)];

    /// <summary>A higher level may bring more offers and more sell slots.</summary>
    public void Refresh(Player _player)
    {
        if (_player != Player || !IsRepaired)
            return;
        GenerateItems(false);
        RefreshSellingSlots();
    }

    void OnRepaired(EntityBase _entityBase)
    {
        if (_entityBase != this)
            return;
        ComponentRepairable.OnRepaired -= OnRepaired;
        // A ruin has no stock, so the first one also starts the time to the next.
        GenerateItems(Items.Count == 0);
        RefreshSellingSlots();
        TryCall();
    }

    void Pay(IItem price, Action onAccepted, Action onDeclined = null) =>
        Payment.Pay(price, onAccepted, onDeclined, ViewGameObject, new PaymentTag(EntityData.Settings.PaymentTag));

    void PayToHurry(double gems, Func<bool> isWaiting, Action hurry, Action onDeclined = null) =>
        Payment.PayToHurry(gems, isWaiting, hurry, ViewGameObject, new PaymentTag(EntityData.Settings.PaymentTag), onDeclined);

    static Item SlotPrice(Expression formula, int bought) => new(Item.Gem, formula.EvaluateToInt(new Expression.Arg("C", bought)));
}
