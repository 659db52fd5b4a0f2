namespace Vantor.SDK;

/// <summary>The base of the windows that show the first running pass. They close when it ends.</summary>
public abstract class SeasonPassWindowBase : WindowBase
{
    [Stored, MayBeLeftOut, Description("its modes are named like the seasons")] ModeSwitcher seasonSwitcher;

    protected SeasonPass seasonPass;

    protected override bool ClosesWithProfile => true;

    public override void OnOpen()
    {
        seasonPass = PlayerPasses.Current.SeasonPass;
        SetSeasonMode(seasonPass.Name);
        PlayerPasses.OnClosed += OnSeasonClosed;
    }

    public override void OnClose()
    {
        PlayerPasses.OnClosed -= OnSeasonClosed;
        seasonPass = null;
    }

    public void SetSeasonMode(string modeName)
    {
        seasonSwitcher.ResetMode();
        seasonSwitcher.SetMode(modeName);
    }

    protected override bool TryOpen() => Player.Active == Player.Current && PlayerPasses.Current.SeasonPass != null;

    protected override void WhenDestroyed()
    {
        if (seasonPass != null)
            OnClose();
        base.WhenDestroyed();
    }

    void OnSeasonClosed(SeasonPass pass)
    {
        if (pass == seasonPass)
            Close(true);
    }
}
