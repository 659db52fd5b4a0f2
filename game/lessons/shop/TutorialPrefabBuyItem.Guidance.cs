using Place = Vantor.Game.UITutorialInterface.TutorialPosition;

namespace Vantor.Game;

// What is said, pointed at and allowed in each state of the purchase.
public partial class TutorialPrefabBuyItem
{
    const float LoadingPollSeconds = 0.5f;

    static readonly Vector2 PlaceInView = new(0.42f, 0.7f);

    Coroutine guidance;

    void UpdateStage()
    {
        if (IsComplete)
            return;
        StopGuiding();
        this.StartCoroutine(Guide(), ref guidance);
    }

    void StopGuiding()
    {
        this.StopCoroutine(ref guidance);
        this.HideGuidance();
        GameCamera.Disallow(this);
    }

    IEnumerator Guide()
    {
        while (ShopButton.Instance == null || ShopWindow.instance == null)
        {
            EngineLog.Warning("Await while UI loading", this);
            yield return Yield.Seconds(LoadingPollSeconds);
        }
        var shop = ShopWindow.instance;
        if (state == State.Placing)
        {
            GuidePlacing();
            while (ConfirmButton() == null)
                yield return null;
            // The buttons may have come to stand near the edge of the screen, where the arrow would lie over the price.
            GameCamera.Instance.ShowWhole(Map.DraggedObject, CoversMap.FindMargins(hasSign: true));
            FloatingGUI.ArrowShow(Root, ConfirmButton(), Vector3.UnitY);
            while (ConfirmButton() != null)
                yield return null;
            UpdateStage();
        }
        else if (!shop.IsOpened || shop.isLoading)
            GuideToShop();
        else if (shop.GetItemPath(Entity) is not { } path)
            GiveUp($"the shop does not list {Entity}");
        else if (!shop.IsCategorySelected(path) || !shop.IsSubcatSelected(path))
            GuideToTab(shop.GetCategoryObject(path), shop.IsCategorySelected(path) ? TextSelectSubcategory : TextSelectCategory);
        else
        {
            // The list uses its cells for other entries as it scrolls.
            var card = shop.GetItemObject(path);
            GuideToCard(card, shop);
            while (ReferenceEquals(card, shop.GetItemObject(path)))
                yield return null;
            UpdateStage();
        }
    }

    void GuideToShop()
    {
        var button = ShopButton.Instance;
        ShowPosition(false);
        ShowMessage(TextClickShop, Place.OverHead);
        FloatingGUI.ArrowShow(Root, button.Transform, Vector3.UnitY);
        GameCamera.Allow(this, UnblockOpenPart ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, [button.SceneObject]);
    }

    void GuideToTab(Button tab, StringLocale text)
    {
        ShowPosition(false);
        ShowMessage(text, Place.TopRight);
        if (tab == null)
            return;
        FloatingGUI.ArrowShow(Root, tab.Transform, Vector3.UnitY);
        GameCamera.Allow(this, GameCamera.Restrictions.None, [tab.SceneObject]);
    }

    void GuideToCard(ShopItem card, ShopWindow shop)
    {
        if (card == null)
        {
            GameCamera.Allow(this, GameCamera.Restrictions.None, [shop.scroller.SceneObject]);
            return;
        }
        FloatingGUI.HandBegin(Root, card.Transform, Easing.easeInOutBack);
        if (preferedPositionTrans == null)
            FloatingGUI.HandAppend(Root, card.Transform, null, new(3, -1, 0));
        else
        {
            ShowPosition(true);
            // The shop covers the middle of the screen, so the place is shown above it.
            GameCamera.Instance.Show(PreferedPosition + GameCamera.PointViewport2World(new(0.5f)) - GameCamera.PointViewport2World(PlaceInView));
            GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal);
            FloatingGUI.HandAppend(Root, preferedPositionTrans);
        }
        // The card's parent is not allowed, since that would allow all the other cards too.
        GameCamera.Allow(this, GameCamera.Restrictions.None, [card.SceneObject]);
        ShowMessage(TextBuyObject, Place.TopRight);
    }

    void GuidePlacing()
    {
        ShowMessage(TextConfirmBought, Place.Top);
        ShowPosition(showPreviewWhilePlacing);
        if (Map.DraggedObject is { } dragged)
        {
            FloatingGUI.HandBegin(Root, dragged.transform, Easing.easeInOutBack);
            FloatingGUI.HandAppend(Root, preferedPositionTrans);
        }
        // Whoever has put something else on the only place for it has to move that first.
        var isPlaceTaken = preferedPositionTrans != null
            && !Map.CheckFreeSpace(builder.GetViewComponent<MapObject>(), preferedPositionTrans.Position);
        GameCamera.Allow(this, isPlaceTaken ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.Zoom | GameCamera.Restrictions.Move, null, [builder]);
    }

    /// <summary>The tick over the carried building, while the player is asked whether it shall stay; else null.</summary>
    Transform ConfirmButton() => builder.BubbleNode is { } node && node.GroupFind(UIConfirmAction.Instance) is { IsRemoved: false } buttons
        && buttons.SceneObject.GetAllBelow<Image>().Find(static image => image.Sprite == Icons.ok.GetSprite()) is { } tick ? tick.Transform : null;

    void ShowMessage(StringLocale text, Place position) =>
        this.ShowLine(text, position == Place.OverHead && GUIManager.Instance.AnyWindowsOpened(true) ? Place.TopLeft : position, SpeakerObject);
}
