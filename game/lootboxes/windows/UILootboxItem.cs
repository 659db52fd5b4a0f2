namespace Vantor.Game;

/// <summary>A cell of <see cref="UILootbox"/>. It offers its item once more for a video, or the subscription for a bonus that was not given.</summary>
public class UILootboxItem : ItemPrefab
{
    const int Ordinary = 0, BonusLocked = 1, BonusGiven = 2;

    // Each hit moves the number by this share of what is left.
    const double StepShare = 0.2;

    static readonly int HitHash = Maths.Hash("Hit");

    [Stored, Description("has the trigger Hit")]
    Animator Animations;

    [Stored, Description("mode 0 for a reward, 1 for a bonus that was not given, 2 for one that was")]
    ModeSwitcher modeSwitcher;

    [Stored, Description("open the subscription's window")]
    Button offerButton, vipSubscriptionButton;

    [Stored] UIVideoButton adsButton;

    [Stored, Description("the ad tag of that video; empty for no offer")]
    string doubleRewardTag = "";

    [Stored, Description("shown when the video has been watched")]
    SceneObject checkMark;

    int visibleCount;
    bool isHaveVip;

    /// <param name="isActive">False for a bonus that the player did not get.</param>
    public void Init(Item item, string text, bool isActive, bool isBonus)
    {
        Init(item.Data, text, isActive);
        checkMark.SetActive(false);
        adsButton.Init(item, OnVideoWatched, doubleRewardTag);
        ShowState(isActive, isBonus);
        if (!isActive)
            PlayerEffects.OnEffectStart += OnEffectStart;
    }

    public void Pause() => Animations.Speed = 0;

    public void Unpause() => Animations.Speed = 1;

    public void Hit(int actualCount) => LastHit((int)(visibleCount + (actualCount - visibleCount) * StepShare));

    public void LastHit(int actualCount)
    {
        Unpause();
        Animations.SetTrigger(HitHash);
        visibleCount = actualCount;
        Text.text = actualCount.ToString(CultureInfo.InvariantCulture);
    }

    public void OpenVIPOffer()
    {
        if (!isHaveVip)
            WindowBase.Open<UISubscribe>();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        offerButton.Clicks.Add(OpenVIPOffer);
        vipSubscriptionButton.Clicks.Add(OpenVIPOffer);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        visibleCount = 1;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        PlayerEffects.OnEffectStart -= OnEffectStart;
    }

    void ShowState(bool isActive, bool isBonus)
    {
        isHaveVip = isActive;
        adsButton.SceneObject.SetActive(isActive);
        vipSubscriptionButton.SceneObject.SetActive(!isActive);
        modeSwitcher.Mode = !isBonus ? Ordinary : isActive ? BonusGiven : BonusLocked;
        offerButton.Interactable = isBonus;
    }

    void OnVideoWatched()
    {
        adsButton.SceneObject.SetActive(false);
        checkMark.SetActive(true);
    }

    // The bonus effect is the one that the subscription starts.
    void OnEffectStart(EffectData effect)
    {
        if (!LootboxData.IsBonusAllowed())
            return;
        PlayerEffects.OnEffectStart -= OnEffectStart;
        ShowState(isActive: true, isBonus: true);
    }
}
