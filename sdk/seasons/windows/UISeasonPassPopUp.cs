namespace Vantor.SDK;

/// <summary>A strip with the progress of the pass. It opens while points come in, and closes by itself.</summary>
public class UISeasonPassPopUp : SeasonPassWindowBase
{
    [Stored, Description("seconds from the last change until it closes")] float timeout = 3;
    [Stored] UISeasonPassSlider seasonPassSlider;
    [Stored, Description("the counter of the points item; when set, the strip follows its counting")] ResourceIndicator resourceIndicator;

    Coroutine closeRoutine;

    public override void OnOpen()
    {
        base.OnOpen();
        if (WindowBackground.Instance != null)
            WindowBackground.Instance.OnClick += ForceClose;
        Refresh();
    }

    public override void OnClose()
    {
        base.OnClose();
        this.StopCoroutine(ref closeRoutine);
        if (WindowBackground.Instance != null)
            WindowBackground.Instance.OnClick -= ForceClose;
    }

    protected override void WhenCreated()
    {
        if (resourceIndicator != null)
            resourceIndicator.OnAnimationStep += OnCounted;
        else
            PlayerPasses.OnChanged += OnSeasonPassChanged;
        PlayerPasses.OnRewarded += OnRewarded;
    }

    protected override void WhenDestroyed()
    {
        if (resourceIndicator != null)
            resourceIndicator.OnAnimationStep -= OnCounted;
        PlayerPasses.OnChanged -= OnSeasonPassChanged;
        PlayerPasses.OnRewarded -= OnRewarded;
        base.WhenDestroyed();
    }

    void Refresh()
    {
        seasonPassSlider.SetSeasonPass(seasonPass);
        // The indicator's flag is true while it is idle.
        if (resourceIndicator == null || !resourceIndicator.IsAnimationActive)
            this.StartCoroutine(CloseLater(), ref closeRoutine);
    }

    IEnumerator CloseLater()
    {
        yield return Yield.Seconds(timeout);
        closeRoutine = null;
        Close();
    }

    void OnCounted(object key) => OnSeasonPassChanged(seasonPass, resourceIndicator.value);

    void OnSeasonPassChanged(SeasonPass pass, double count)
    {
        if (IsOpened)
            Refresh();
        // It would cover the texts of another window.
        else if (!GUIManager.IsAnyWindowOpened)
            Open();
    }

    void OnRewarded(SeasonPass pass, PassReward reward) => Close();

    void ForceClose(Vector2 screenPoint) => Close(true);
}
