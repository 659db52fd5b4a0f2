namespace Vantor.Game;

/// <summary>The button of the main interface that opens the shop. Its badge counts what is new there.</summary>
public class ShopButton : SceneComponent
{
    const int OwnGame = 0, OtherGame = 1;

    public Button Button;

    [Stored, Description("mode 0 is for the player's own game, mode 1 for a visit to a friend")]
    ModeSwitcher modeSwitcher;

    [Stored, Description("has the states \"hey\" and \"tap\"")]
    Animator animator;

    [Stored, Description("its parent is the badge")]
    Text newInShopCountText;

    public static ShopButton Instance { get; private set; }

    public void ShowButtonTap()
    {
        if (Player.Active.IsCurrent)
            ShopWindow.Show();
    }

    public void SetMode(Player player) => modeSwitcher.Mode = player != null && player.IsCurrent ? OwnGame : OtherGame;

    public void RefreshNewCount()
    {
        if (this != null)
            ShopWindow.ShowBadge(newInShopCountText, modeSwitcher.Mode == OwnGame ? ShopWindow.GetCountOfNew() : 0);
    }

    protected override void WhenCreated()
    {
        Instance = this;
        Player.OnActiveChanged += SetMode;
        GUIManager.OnWindowOpened += PlayTapAnimation;
        GUIManager.OnWindowClosed += PlayTapAnimation;
        Player.OnLevelUp += Player_OnLevelUp;
        Player.OnAfterLoaded += OnAfterLoaded;
        RefreshNewCount();
    }

    protected override void WhenDestroyed()
    {
        Player.OnActiveChanged -= SetMode;
        GUIManager.OnWindowOpened -= PlayTapAnimation;
        GUIManager.OnWindowClosed -= PlayTapAnimation;
        Player.OnLevelUp -= Player_OnLevelUp;
        Player.OnAfterLoaded -= OnAfterLoaded;
    }

    void PlayTapAnimation(WindowBase window)
    {
        if (window is ShopWindow)
            Play("tap");
        RefreshNewCount();
    }

    void Player_OnLevelUp(Player player)
    {
        Play("hey");
        RefreshNewCount();
    }

    void OnAfterLoaded(Player player, bool isFirst) => Delay.Call(RefreshNewCount);

    void Play(string state)
    {
        if (animator != null && animator.IsActiveAndEnabled)
            animator.Play(state, 0, 0);
    }
}
