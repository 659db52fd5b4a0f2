namespace Vantor.SDK;

/// <summary>The button of a pass in the main interface. It shows only while the pass runs, and counts the rewards that wait.</summary>
public class UISeasonPassButton : SceneComponent
{
    [Stored, Description("the pass to follow; below 0 the first one that runs")] int passId = -1;
    [Stored, MayBeLeftOut] Image passIcon;
    [Stored, MayBeLeftOut, Description("mode 1 while rewards wait")] ModeSwitcher dropCounterModes;
    [Stored, MayBeLeftOut] Text dropCounter;

    Sprite defaultSprite;
    SeasonPass seasonPass;

    protected override void WhenCreated()
    {
        defaultSprite = passIcon.Sprite;
        Player.OnBeforeLoad += OnBeforeLoad;
        Player.OnLoadFinished += OnLoadFinished;
        PlayerPasses.OnOpened += OnOpened;
        PlayerPasses.OnClosed += OnClosed;
    }

    protected override void WhenEnabled() => Init();

    protected override void WhenDestroyed()
    {
        Player.OnBeforeLoad -= OnBeforeLoad;
        Player.OnLoadFinished -= OnLoadFinished;
        PlayerPasses.OnOpened -= OnOpened;
        PlayerPasses.OnClosed -= OnClosed;
        Unsubscribe();
    }

    void Init()
    {
        if (PlayerPasses.Active is var passes && passes != null)
            seasonPass ??= passId < 0 ? passes.SeasonPass : passes.GetSeasonPass(passId);
        if (seasonPass == null)
        {
            Deinit();
            return;
        }

        Unsubscribe();
        seasonPass.OnRewardsChanged += UpdateCount;
        if (seasonPass.Data.Icon != null)
            passIcon.Sprite = seasonPass.Data.Icon;
        SceneObject.SetActive(true);
        UpdateCount();
    }

    void Deinit()
    {
        SceneObject.SetActive(false);
        Unsubscribe();
        seasonPass = null;
        passIcon.Sprite = defaultSprite;
    }

    void Unsubscribe()
    {
        if (seasonPass != null)
            seasonPass.OnRewardsChanged -= UpdateCount;
    }

    void UpdateCount()
    {
        var count = seasonPass.CanCollectCount;
        dropCounterModes.Mode = count > 0 ? 1 : 0;
        if (count > 0)
            dropCounter.text = count.ToString(CultureInfo.InvariantCulture);
    }

    bool Follows(SeasonPass pass) => passId < 0 || passId == pass.ID;

    void OnOpened(SeasonPass pass)
    {
        if (seasonPass != null || !Follows(pass))
            return;
        seasonPass = pass;
        Init();
    }

    void OnClosed(SeasonPass pass)
    {
        if (seasonPass != null && Follows(pass))
            Deinit();
    }

    void OnBeforeLoad(Player player, bool firstLoad) => Deinit();
    void OnLoadFinished(Player player, bool firstLoad) => Init();
}
