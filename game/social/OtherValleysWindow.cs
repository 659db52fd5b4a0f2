namespace Vantor.Game;

/// <summary>Pages through the banners of the maker's other games.</summary>
public sealed class OtherValleysWindow : BannerRouterWindow
{
    /// <summary>Opens the invitation of the game that is shown.</summary>
    public void ShowMore() => GetElement<InviteWindow>().Open(CurrentGame?.Name);
}
