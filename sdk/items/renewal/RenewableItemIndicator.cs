/*
 * Follows one RenewableItemBase and shows its count, its maximum and the time to its next unit.
 * Init subscribes to OnTimerValidate, which refreshes everything through UpdateValues, while the
 * clock's tick refreshes only the time. Enabling looks the item up again and disabling
 * unsubscribes, but the load event is followed until destruction, so that a hidden indicator can
 * appear again.
 */
namespace Vantor.SDK;

/// <summary>The counter of a renewable item, with the time to its next unit and a button to buy more: `interface/energy-counter`.</summary>
public class RenewableItemIndicator : ResourceIndicator
{
    [Stored, Id(typeof(ItemDatabase))] int item = -1;
    [Stored] Text timeText;

    [Stored, Description("buying tops up to the next multiple of the maximum")]
    bool allowOverCapPurchase = true;

    [Stored, Description("it hides while its item is not active")]
    bool allowDisablingIndicator = true;

    [Stored, Description("names the purchase in the statistics")]
    string buyMethodTag;

    RenewableItemBase _info;

    public void Init(RenewableItemBase _item)
    {
        if (_item == null)
            return;
        // Without this a second Init would subscribe twice or stay connected to the old item.
        StopFollowing();
        _info = _item;
        if (IsActiveAndEnabled)
        {
            _info.OnTimerValidate += UpdateValues;
            UpdateValues(_info);
        }
    }

    public void Buy() => Buy(buyMethodTag);

    /// <summary>Offers to fill the item up.</summary>
    public void Buy(PaymentTag _tag)
    {
        // With a maximum of 5 and 7 held, 7 % 5 is 2, so 3 are offered and the count can reach 10.
        // At exactly 5, another 5 are offered.
        if (_info is { MaxCount: > 0 })
            Buy(_info.MaxCount - (allowOverCapPurchase ? _info.CurrentCount % _info.MaxCount : _info.CurrentCount), _tag);
    }

    public void Buy(double _count, PaymentTag _tag)
    {
        if (_info == null)
            return;
        if (string.IsNullOrEmpty(_tag))
            EngineLog.Warning("[RenewableItemIndicator]: buyMethodTag is null or empty.", this);
        // The bank is given the units to add, but PurchaseShortage the total to hold: with 2 held
        // and 3 wanted, an item of 5.
        if (_info.Item.Settings.IsCurrency)
            Payment.ShowBank(_info.ItemId, _count, SceneObject, _tag);
        else
            Payment.PurchaseShortage(new Item(_info.ItemId, _info.CurrentCount + _count), null, null, SceneObject, true, _tag);
    }

    protected override void WhenStarted()
    {
        Player.OnLoadFinished += UpdateVisibility;
        // Loading may have finished before this start, and its event would then be missed.
        if (Player.Current != null && Player.Current.IsLoadedSuccessfully)
            UpdateVisibility(Player.Current, false);
        if (allowDisablingIndicator && RenewableItemBase.GetItemInfo(item) == null)
            SceneObject.SetActive(false);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Init(RenewableItemBase.GetItemInfo(item));
    }

    protected override void WhenDisabled() => StopFollowing();

    protected override void WhenDestroyed() => Player.OnLoadFinished -= UpdateVisibility;

    // It waits a frame because the manager activates the items in the same event.
    void UpdateVisibility(Player player, bool isFirstLoad) => Delay.Call(() =>
    {
        // The indicator may have been destroyed during the wait.
        if (this == null)
            return;
        var info = player == Player.Current ? RenewableItemBase.GetItemInfo(item) : null;
        Init(info);
        if (allowDisablingIndicator)
            SceneObject.SetActive(info != null);
    });

    void UpdateValues(RenewableItemBase info)
    {
        Value = TargetValue = info.CurrentCount;
        if (slider != null)
            slider.Set(Value, info.MaxCount, true);
        label.text = Value.ToString(CultureInfo.InvariantCulture);
        if (timeText == null)
            return;
        // UpdateValues runs repeatedly, so the handler is removed first to keep a single one.
        Clocks.OnTick -= UpdateTimeText;
        if (info.IsTimerActive)
            Clocks.OnTick += UpdateTimeText;
        UpdateTimeText();
    }

    /// <summary>
    /// The "max" text also appears below the maximum if the cooldown is 0 or less, because
    /// TimerValidate stops the timer then.
    /// </summary>
    void UpdateTimeText() => timeText.text = _info.IsTimerActive ? Language.SecToTime(_info.TimerNext - Clocks.time) : "max".Localize();

    void StopFollowing()
    {
        Clocks.OnTick -= UpdateTimeText;
        if (_info != null)
            _info.OnTimerValidate -= UpdateValues;
    }
}
