namespace Vantor.Game;

/// <summary>Pages through the banners of the maker's other games.</summary>
public class UIPartnerGames : BannerRouterWindow
{
    const int BannerMode = 0, EmptyMode = 1;

    [Description("has no effect")] public DesignerEvent onClick = new();

    /// <summary>Opens the invitation of the game that is shown.</summary>
    public void ShowMore() => GetElement<InviteWindow>().Open(CurrentGame?.Name);

    public override void OnOpen()
    {
        base.OnOpen();
        SetVisibleBanner(CurrentPromo != null);
    }

    public void SetVisibleBanner(bool visible) => ViewModes.Mode = visible ? BannerMode : EmptyMode;

    public class SocialQuest(string tag, Item reward, int parameter)
    {
        public string Tag = tag;
        public Item Reward = reward;
        public int Parameter = parameter;

        public SocialQuest() : this(null, null, 0) { }
    }
}
