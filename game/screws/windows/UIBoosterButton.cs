namespace Vantor.Game;

/// <summary>Uses one booster, or offers it when the player has none. All such buttons hide while a booster is active.</summary>
public class UIBoosterButton : SceneComponent
{
    [Stored] ItemData boosterItemData;
    [Stored] BoosterType boosterType;
    [Stored] Text countText;
    [Stored, Description("its mode 0 is for none owned, and 1 for some")] ModeSwitcher modeSwitcher;

    public void TryActivateBooster()
    {
        if (PlayerItems.Current.RemoveItem(boosterItemData, 1, SceneObject))
            Activate();
        else
            WindowBase.GetElement<UIBoosterWindow>().Init(boosterItemData, Activate);
    }

    public void RefreshCount()
    {
        if (PlayerItems.Current == null)
            return;
        var count = PlayerItems.Current.ItemCount(boosterItemData);
        modeSwitcher.Mode = count != 0 ? 1 : 0;
        countText.text = count.ToString();
    }

    protected override void WhenCreated()
    {
        GamePlay.OnBoosterActivationChanged += OnBoosterActivationChanged;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
    }

    protected override void WhenEnabled() => RefreshCount();

    protected override void WhenDestroyed()
    {
        GamePlay.OnBoosterActivationChanged -= OnBoosterActivationChanged;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
    }

    void Activate() => GamePlay.ActivateBooster(boosterType);

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        if (id == boosterItemData.ID)
            RefreshCount();
    }

    void OnBoosterActivationChanged(BoosterType type, bool active, bool success)
    {
        SceneObject.SetActive(!active);
        if (type != boosterType)
            return;
        // A booster that was still waiting when the game ended goes back into the inventory.
        if (!active && !success)
            PlayerBolts.Current.ReturnWaitingBooster();
        else
            PlayerBolts.Current.WaitingBooster = active ? boosterItemData : null;
    }
}
