/*
 * Follows one storage of the current player by weight, not by the count of an item. Bind finds the
 * storage by StorageTag and must run before the counter can show anything; SetValue,
 * AnimationStart and Refresh do nothing until then. An animation shows the counter when it starts
 * and at each pulse, and its end starts a timeout that leads to ShowIfFull. Changes of capacity,
 * effects and interface parts redraw the counter or decide anew whether it stays visible.
 */
namespace Vantor.SDK;

/// <summary>The counter of a storage: it shows how full that is while items fly in or out, and hides again afterwards.</summary>
public class StorageIndicator : ResourceIndicator
{
    const float FinalPulseSeconds = 0.8f;

    /// <summary>
    /// The numbers are the mode indices of _modeSwitcher, so they must match the order of its
    /// modes.
    /// </summary>
    public enum StorageMode { Normal = 0, Unlimited = 1 }

    [Stored, Description("stays visible while the storage is full")] bool isEnableIfFull;
    [Stored, UIPart, Description("it does not stay visible while this part of the main interface is hidden")] string part = "";
    [Description("the name of the storage")] public string StorageTag = "";
    [Stored, MayBeLeftOut, Description("mode 1 while the storage is unlimited")] ModeSwitcher _modeSwitcher;
    [Stored, MayBeLeftOut, Description("mode 1 while the storage is full")] ModeSwitcher textModeSwitcher;
    [Stored, Description("slides the counter in and out; without it the icon and the bar are switched")] CounterDrawer drawer;

    /// <summary>
    /// Null until Bind has run for the current player.
    /// </summary>
    PlayerItems.Storage targetStorage;
    Coroutine closeTimeoutRoutine;

    public StorageMode mode
    {
        get => (StorageMode)_modeSwitcher.Mode;
        set => _modeSwitcher.Mode = (int)value;
    }

    /// <summary>
    /// False as long as no storage is bound.
    /// </summary>
    public bool IsFull => targetStorage is { IsFull: true };

    /// <summary>
    /// False while the timeout of OnAnimationEnd runs, so that a change in that time does not hide
    /// the counter early.
    /// </summary>
    bool IsResting => IsAnimationActive && closeTimeoutRoutine is not { IsRunning: true };

    /// <summary>
    /// The name is stored first because Bind reads it. If no player is loaded yet,
    /// Player.OnAfterLoaded calls Bind later.
    /// </summary>
    public void Init(string storageName)
    {
        StorageTag = storageName;
        if (Player.Current != null && Player.Current.IsLoaded)
            Bind(Player.Current, false);
    }

    /// <summary>Shows the storage as it is now, unless items are on their way to it.</summary>
    public void Refresh()
    {
        if (targetStorage == null || !IsAnimationActive)
            return;
        ShowStorage();
        ShowIfFullWhenResting();
    }

    /// <summary>Ignores the value and shows the weight in the storage.</summary>
    public override void SetValue(double _value)
    {
        if (targetStorage == null)
            return;
        // The weight is read anew on each call, so the counter ends at the real content whatever
        // the caller passes.
        TargetValue = targetStorage.CurrentWeight;
        if (targetStorage.Unlimited)
            Value = TargetValue;
        else
            base.SetValue(TargetValue);
    }

    public override void AnimationStart(object _key, double _targetValue, int _stepCount)
    {
        // The target of the caller is replaced by the weight, because an item's amount and its
        // weight can differ.
        if (targetStorage != null)
            base.AnimationStart(_key, targetStorage.CurrentWeight, _stepCount);
    }

    public override void FinalPulse()
    {
        IconEnable(true);
        FinalPulse(FinalPulseSeconds);
    }

    /// <summary>
    /// With a drawer the icon and the bar are left alone and only the drawer moves. The full mark
    /// is renewed on each call, but only for counters that stay visible when full.
    /// </summary>
    public override void IconEnable(bool _enable)
    {
        if (drawer != null)
            drawer.IsOpen = _enable;
        else
        {
            base.IconEnable(_enable);
            if (slider != null)
                slider.SceneObject.SetActive(_enable);
        }
        if (isEnableIfFull)
            textModeSwitcher.Mode = IsFull ? 1 : 0;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        PlayerItems.Storage.OnStorageUpdate += OnStorageUpgraded;
        PlayerItems.Storage.OnCapacityChanged += OnCapacityChanged;
        PlayerEffects.OnEffectStart += OnEffectChanged;
        PlayerEffects.OnEffectFinish += OnEffectChanged;
        Player.OnAfterLoaded += Bind;
        GUIManager.OnUIVisibilityChanged += OnPartChanged;
        if (slider != null)
            slider.Set(0, 0, true);
        // Comes last, after the subscriptions and the emptied bar, since it may bind at once and
        // fill the counter.
        Init(StorageTag);
    }

    /// <summary>
    /// The events are static, so each subscription of WhenCreated has to be undone here.
    /// </summary>
    protected override void WhenDestroyed()
    {
        PlayerItems.Storage.OnStorageUpdate -= OnStorageUpgraded;
        PlayerItems.Storage.OnCapacityChanged -= OnCapacityChanged;
        PlayerEffects.OnEffectStart -= OnEffectChanged;
        PlayerEffects.OnEffectFinish -= OnEffectChanged;
        Player.OnAfterLoaded -= Bind;
        GUIManager.OnUIVisibilityChanged -= OnPartChanged;
    }

    protected override void OnAnimationStart()
    {
        // A timeout left from the previous animation would otherwise hide the counter while new
        // items are flying.
        this.StopCoroutine(ref closeTimeoutRoutine);
        IconEnable(true);
    }

    protected override void Pulse()
    {
        IconEnable(true);
        base.Pulse();
    }

    protected override void OnAnimationEnd()
    {
        // SetValue ignores its argument and reads the weight again, which corrects any difference
        // left by the steps.
        SetValue(TargetValue);
        StepsToTargetValue = 0;
        FinalPulse();
        // Only one timeout may run; an older one would close the counter before its time.
        this.StopCoroutine(ref closeTimeoutRoutine);
        closeTimeoutRoutine = this.CallTimeout(ShowIfFull, CounterDrawer.LingerSeconds);
    }

    protected override void ColorTweenerOnFinished()
    {
        base.ColorTweenerOnFinished();
        ShowIfFullWhenResting();
    }

    void Bind(Player player, bool isFirstLoad)
    {
        if (!player.IsCurrent)
            return;
        targetStorage = player.Items().GetStorage(StorageTag);
        icon.Sprite = targetStorage.StorageIcon;
        ShowStorage();
        // Other counters keep their visibility when a player is bound.
        if (isEnableIfFull)
            ShowIfFullWhenResting();
    }

    void ShowStorage()
    {
        Value = TargetValue = targetStorage.CurrentWeight;
        mode = targetStorage.Unlimited ? StorageMode.Unlimited : StorageMode.Normal;
        if (slider == null)
            return;
        // An unlimited storage has no capacity to divide by, so its bar is drawn as 1 of 1.
        if (targetStorage.Unlimited)
            slider.Set(1, 1, true);
        else
            slider.Set(targetStorage.CurrentWeight, targetStorage.Capacity, !slider.IsActiveAndEnabled);
    }

    /// <summary>
    /// Despite its name it also hides: a storage at 40 of 50 closes the counter, and so does a full
    /// one whose interface part is hidden.
    /// </summary>
    void ShowIfFull() => IconEnable(isEnableIfFull && IsFull && !GUIManager.IsUIHidden(part));

    void ShowIfFullWhenResting()
    {
        if (IsResting)
            ShowIfFull();
    }

    void OnPartChanged(string name, bool isVisible)
    {
        if (name == part)
            ShowIfFullWhenResting();
    }

    /// <summary>
    /// The two zeros are only fillers, since OnCapacityChanged does not read these values.
    /// </summary>
    void OnStorageUpgraded(PlayerItems.Storage storage, SceneObject caller) => OnCapacityChanged(storage, 0, 0);

    void OnCapacityChanged(PlayerItems.Storage storage, double previous, double current)
    {
        // The event is static and reports other storages too.
        if (storage != targetStorage)
            return;
        ShowStorage();
        ShowIfFullWhenResting();
    }

    /// <summary>
    /// The kind of effect is not examined; the storage is simply read again.
    /// </summary>
    void OnEffectChanged(EffectData effect) => Refresh();
}
