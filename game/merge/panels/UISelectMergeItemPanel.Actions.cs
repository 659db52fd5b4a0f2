namespace Vantor.Game;

// What the buttons of the card do.
public partial class UISelectMergeItemPanel
{
    [Stored] Button hintButton, speedUpButton, unlockButton;
    [Stored, Description("nothing can be sold until this is met")] UnlockConditionQuests sellCondition = new();
    [Stored, Description("the player's best piece of these chains cannot be sold")] List<MergeRecipeData> blockSellingOneInstanceRecipeDatas = [];

    /// <summary>The array holds what the player got for the piece.</summary>
    public event Action<IElement, Item[]> OnSell;

    public void ShowHint()
    {
        if (Element != null)
            MergeItemHintWindow.Show(Board, Element.Unwrapped().Data);
    }

    public void SpeedUp()
    {
        if (Element is not BubbleElement bubble)
            Element.StateAs<DelayState>()?.TryPaidSpeedUp(Context.EntityData.Settings.PaymentTag);
        else if (bubble.UnlockPrice.Count > 0 && HasVideo(bubble))
            OpenForVideo(bubble);
        else
            Payment.Pay(bubble.UnlockPrice, bubble.BuyElement, null, speedUpButton.SceneObject, TagOf("merge_bubble_item"));
    }

    public void UnlockElement()
    {
        if (Element is not { IsEnable: false } element)
            return;
        Payment.Pay(element.Data.EnablePrice, () =>
        {
            element.Board.EnableElement(element);
            OnElementSelected(element.Board.SelectedElement);
        }, null, unlockButton.SceneObject, TagOf("merge_unlock_item"));
    }

    /// <summary>Asks before a source is sold, and sells anything else at once.</summary>
    public void OpenCheckForSellWindow()
    {
        if (Element.FindToolBox() == null)
        {
            Sell();
            return;
        }
        GUIController.ShowDialog("warning".Localize(),
        [
            GUIController.AddTextLabel("Sell_ask".Localize()),
            GUIController.AddItemsList(Element.Data.Label, [new Item(Element.Data.Item, 1)]),
            GUIController.AddButtonDefault("ok".Localize(), Sell),
            GUIController.AddButtonRed("cancel".Localize(), null),
            GUIController.AddBackgroundAlt(),
        ]);
    }

    public virtual void Sell()
    {
        var element = Board.SelectedElement;
        if (Context == null || !CheckSellable(element) || !Board.Remove(element))
            return;
        var price = element.Data.SellPrice.Clone();
        PlayerItems.Current.AddItem(price, SceneObject, ProcessMethod.NoCheck);
        OnSell?.Invoke(element, [price]);
    }

    protected override void WhenCreated()
    {
        hintButton.Clicks.Add(ShowHint);
        speedUpButton.Clicks.Add(SpeedUp);
        unlockButton.Clicks.Add(UnlockElement);
        SellAction.Value = OpenCheckForSellWindow;
    }

    static bool HasVideo(IElement element) =>
        element is BubbleElement bubble && bubble.Unwrapped().Data.AdUnlock && AdsVantor.RewardVideoReady(bubble.BubbleAdTag);

    static void OpenForVideo(BubbleElement bubble)
    {
        bubble.DelayTimer.Pause();
        AdsVantor.ShowRewardVideo(isWatched =>
        {
            if (!bubble.IsActivate)
                return;
            if (isWatched)
            {
                bubble.BuyElement();
                return;
            }
            bubble.DelayTimer.Start();
            Messages.Show("ads_skipped".Localize(), 2.5f);
        }, bubble.BubbleAdTag);
    }

    PaymentTag TagOf(string tag) => string.IsNullOrEmpty(Context.EntityData.Settings.PaymentTag) ? "" : tag;

    bool CheckSellable(IElement element) =>
        element is { IsEnable: true, Data.Sellable: true } && element.Data.SellPrice.Data != null && sellCondition.IsUnlocked(false)
        && blockSellingOneInstanceRecipeDatas.TrueForAll(entry => HasEqualOrBetter(element, entry.Recipe.Elements));

    bool HasEqualOrBetter(IElement element, List<ElementData> chain)
    {
        var index = chain.IndexOf(element.Data);
        bool IsAsGood(IElement other) => other != element && other.IsEnable && chain.IndexOf(other.Data) >= index;
        return index < 0 || Board.Find(IsAsGood) != null || Inventory.Find(IsAsGood) != null;
    }
}
