/*
 * Leads the player from the shop button to a placed building, and repeats this until enough are
 * owned. OnBegin works out the wanted number, creates the marker and subscribes to the events of
 * shop, map and windows. Their handlers change state, and UpdateStage then restarts the guidance
 * for the new situation. Every purchase of the guided type ends in Finisher, which either ends the
 * stage or goes back to shopping. OnEnd undoes the subscriptions, the guidance and the marker.
 */
namespace Vantor.Game;

/// <summary>Guides the player through the shop to buy a building and place it. It ends when the player owns the wanted number.</summary>
public partial class TutorialPrefabBuyItem : TutorialPrefab
{
    /// <summary>
    /// ItemsChanged leads from WaitForAvailable to Shopping, and Placed leads to Placing. Finisher
    /// goes back to Shopping or on to End.
    /// </summary>
    public enum State
    {
        WaitForAvailable = 0,
        Shopping = 1,
        Placing = 2,
        End = 3,
    }

    public enum OpenType
    {
        Off = 0,

        /// <summary>When the shop opens, it turns to the building's tab.</summary>
        CategorySelect = 1,

        /// <summary>The shop opens at the building when the stage begins.</summary>
        OpenShop = 2,
    }

    public EntityData Entity;

    [Description("the new building becomes the only entity target")]
    public bool AutoTarget = true;

    [Description("how many the player must own; -1 means one more than now")]
    public int DesiredCount = -1;

    [Description("the stage ends when the shop refuses the purchase")]
    public bool QuitIsUnbuyable;

    [Description("placing the building is enough; the stage does not wait for its payment")]
    public bool RequireOnlyPlacingOnMap;

    public StringLocale TextClickShop, TextSelectCategory, TextSelectSubcategory, TextBuyObject, TextConfirmBought;
    public EntityData SpeakerObject;

    [Description("the controls are free until the shop opens")]
    public bool UnblockOpenPart;

    [Description("the shop closes when the stage ends")]
    public bool AutoCloseShop = true;

    [Description("CategorySelect turns the shop to the building's tab; OpenShop also opens the shop")] public OpenType AutoOpen;

    State state;
    /// <summary>
    /// The entity being placed: set by Placed, cleared by Finisher. The guidance for Placing reads
    /// it without a null check, so state and builder have to change together.
    /// </summary>
    EntityBase builder;
    /// <summary>
    /// A working copy, so that the configured DesiredCount stays untouched when DragFinalized
    /// lowers the number.
    /// </summary>
    int desiredCountTemp;
    ComponentShopData entityShopData;
    /// <summary>
    /// canceled carries the answer of CheckCancel to DragFinalized. isInstant selects the events
    /// that end a purchase, and isListening tells OnEnd whether there is anything to undo.
    /// </summary>
    bool canceled, isInstant, isListening;

    /// <summary>Raised with the stage's instance name when the building was dropped where it cannot stand.</summary>
    public static event Action<string> TutorialPurchaseActionFail;

    /// <summary>
    /// False as well when the entity has no shop data.
    /// </summary>
    bool IsOnSale => entityShopData != null && entityShopData.CanBuy().Type == CanBuyResult.Success;

    /// <summary>A building that is still being placed does not count.</summary>
    int OwnedCount => PlayerEntities.Current.GetEntities(entity => entity.EntityData == Entity && !entity.IsTemporary).Count;

    /// <summary>Whether the player has still to buy one.</summary>
    public bool CanBuy() => OwnedCount < desiredCountTemp && (!QuitIsUnbuyable || IsOnSale);

    protected override string Autoname() => Entity != null ? ": " + Entity.ObjectName : "";

    protected override void OnBegin()
    {
        Targets.Clear();
        UITargets.Clear();
        TargetsChanged();
        entityShopData = Entity.GetData<ComponentShopData>();
        // A positive DesiredCount is the total to own. Otherwise it is subtracted from the present
        // number: with two owned, -1 gives 2 + 1 = 3 and -2 gives 4. A 0 gives 2, which is met
        // already, so the stage completes at once.
        desiredCountTemp = DesiredCount >= 1 ? DesiredCount : OwnedCount - DesiredCount;
        if (!CanBuy())
        {
            Complete();
            return;
        }
        CreateMarker();
        (builder, canceled, isInstant) = (null, false, entityShopData.GetBuildTime() < 1);
        Listen();
        state = IsOnSale ? State.Shopping : State.WaitForAvailable;
        AddPause();
        // The shop is opened before UpdateStage, so the guidance does not first send the player to
        // the shop button if the window is open by then.
        if (AutoOpen == OpenType.OpenShop)
            ShopWindow.Show(Entity);
        UpdateStage();
    }

    protected override StateRes OnStageChangedLast()
    {
        UITutorialInterface.Hide();
        return StateRes.Continue;
    }

    protected override void OnEnd()
    {
        // A stage that completed in OnBegin before Listen has set up nothing, and must not close a
        // shop that it did not open.
        if (!isListening)
            return;
        // Detaching comes first, so that the delayed closing of the shop does not reach
        // WindowClosed and start the guidance again.
        StopListening();
        StopGuiding();
        if (preferedPositionTrans != null)
            Destroy(preferedPositionTrans.SceneObject);
        // Clearing the field lets CreateMarker make a new marker if the stage begins again.
        preferedPositionTrans = null;
        if (AutoCloseShop)
            Delay.Call(WindowBase.Close<ShopWindow>);
        if (GameCamera.Instance != null)
            GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal);
    }

    /// <summary>
    /// The events are static and would keep calling this stage after its end, so each line needs
    /// its counterpart in StopListening. Placed serves two events, and builder becomes the entity
    /// of whichever came last.
    /// </summary>
    void Listen()
    {
        isListening = true;
        ShoppingController.OnCreateDraggable += Placed;
        ShoppingController.OnDragFinish += Released;
        EntityBuildingController.OnStartBuild += Paid;
        EntityBuildingController.OnComplete += Built;
        EntityBuilder.OnGlobalPlaced += Placed;
        EntityBuilder.OnGlobalBuilt += SiteBuilt;
        EntityBuilder.OnGlobalConfirm += SiteConfirmed;
        EntityBase.OnEntityDestroy += EntityDestroyed;
        Map.BeforeDragCancel += CheckCancel;
        Map.OnDragConfirm += ForcePosition;
        Map.OnDragFinalize += DragFinalized;
        GUIManager.OnWindowOpened += WindowOpened;
        GUIManager.OnWindowClosed += WindowClosed;
        ShopWindow.OnCategoryChanged += UpdateStage;
        PlayerItems.OnGlobalItemsUpdate += ItemsChanged;
    }

    void StopListening()
    {
        isListening = false;
        ShoppingController.OnCreateDraggable -= Placed;
        ShoppingController.OnDragFinish -= Released;
        EntityBuildingController.OnStartBuild -= Paid;
        EntityBuildingController.OnComplete -= Built;
        EntityBuilder.OnGlobalPlaced -= Placed;
        EntityBuilder.OnGlobalBuilt -= SiteBuilt;
        EntityBuilder.OnGlobalConfirm -= SiteConfirmed;
        EntityBase.OnEntityDestroy -= EntityDestroyed;
        Map.BeforeDragCancel -= CheckCancel;
        Map.OnDragConfirm -= ForcePosition;
        Map.OnDragFinalize -= DragFinalized;
        GUIManager.OnWindowOpened -= WindowOpened;
        GUIManager.OnWindowClosed -= WindowClosed;
        ShopWindow.OnCategoryChanged -= UpdateStage;
        PlayerItems.OnGlobalItemsUpdate -= ItemsChanged;
    }

    void Finisher(EntityBase target, bool success)
    {
        if (IsComplete || target.EntityData != Entity)
            return;
        // With builder cleared, destroying the same entity afterwards no longer passes the test in
        // EntityDestroyed, so one purchase is not ended twice.
        builder = null;
        ShowPosition(false);
        if (!success)
            EngineLog.Write("It was cancelled! Damn it!");
        else
        {
            if (AutoTarget)
            {
                Targets.Clear();
                Targets.Add(target);
                TargetsChanged();
            }
            // state still holds its old value here. Shopping means that no guided placing was
            // under way, and such a building stays where it is.
            if (state != State.Shopping && UsePreferedPosition)
                TryMoveToPreferedPosition(target.GetViewComponent<MapObject>());
            // Also false when QuitIsUnbuyable is set and the shop refuses another purchase, so the
            // stage can end with fewer than the wanted number. With three wanted and two owned, it
            // normally goes back to Shopping.
            if (!CanBuy())
            {
                state = State.End;
                TryContinue();
                return;
            }
        }
        state = State.Shopping;
        UpdateStage();
    }

    void Placed(EntityBase entity)
    {
        if (entity.EntityData != Entity)
            return;
        (builder, state) = (entity, State.Placing);
        UpdatePreferedPosition(entity);
        UpdateStage();
    }

    /// <summary>
    /// Buildings with a build time finish here, when building starts, or in SiteConfirmed. Instant
    /// ones finish in Built or SiteBuilt. RequireOnlyPlacingOnMap lets instant ones finish here as
    /// well.
    /// </summary>
    void Paid(EntityBase entity)
    {
        if (!isInstant || RequireOnlyPlacingOnMap)
            Finisher(entity, true);
    }

    void Built(EntityBase entity)
    {
        if (isInstant)
            Finisher(entity, true);
    }

    void SiteBuilt(EntityBase entity, bool success)
    {
        if (isInstant)
            Finisher(entity, success);
    }

    void SiteConfirmed(EntityBuilder site, bool success)
    {
        if (!isInstant)
            Finisher(site, success);
    }

    /// <summary>The shop destroys a purchase that was cancelled or not paid. A site has events for that.</summary>
    void EntityDestroyed(EntityBase entity, bool isClearing)
    {
        // The reference is compared, because other buildings of the same type may be destroyed
        // meanwhile. Removals that are part of a clearing do not count as a cancelled purchase.
        if (!isClearing && ReferenceEquals(entity, builder) && entity is not EntityBuilder)
            Finisher(entity, false);
    }

    void DragFinalized(IMapObject dragged)
    {
        // The flag is read and reset before any return, so that a cancelled drag does not affect
        // the next one.
        var wasCanceled = canceled;
        canceled = false;
        if (!RequireOnlyPlacingOnMap || wasCanceled || GuidedEntity(dragged) is not { } entity)
            return;
        // It is still temporary, and so not counted yet.
        desiredCountTemp -= entity.IsTemporary && OwnedCount + 1 == desiredCountTemp ? 1 : 0;
        // With three wanted and two owned, the number was just lowered to 2, so CanBuy is false in
        // Finisher and the stage ends. With only one owned it stays 3, and the player goes on
        // shopping.
        Finisher(entity, true);
    }

    /// <summary>The building goes to the proposed place at once, because the lesson would move it there at the end.</summary>
    void Released(IMapObject dragged, ref bool? showConfirm, bool isQuick)
    {
        if (GuidedEntity(dragged) == null)
            return;
        // An answer that another handler has given already is kept.
        showConfirm ??= false;
        if (UsePreferedPosition)
            TryMoveToPreferedPosition(dragged);
    }

    void CheckCancel(ref bool isAllowed, bool failedToAccept)
    {
        if (GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.UI))
            isAllowed = false;
        // Stored after the restriction was applied, so a cancel that was refused above does not
        // count as one.
        if (!failedToAccept)
            canceled = isAllowed;
        else if (GuidedEntity(Map.DraggedObject) is { IsTemporary: true })
            TutorialPurchaseActionFail?.Invoke(instanceName);
    }

    void WindowOpened(WindowBase window)
    {
        if (window is ShopWindow shop && AutoOpen == OpenType.CategorySelect)
            shop.changeCategory(Entity);
    }

    void WindowClosed(WindowBase window)
    {
        // Without the window the card or tab being pointed at is gone, so the guidance has to
        // start again from the shop button.
        if (window is ShopWindow)
            UpdateStage();
    }

    void ItemsChanged(int itemId, double change, SceneObject source)
    {
        // Any change of items can make the building affordable, so the shop is asked again each
        // time. Once shopping has begun, changes are ignored and do not restart the guidance.
        if (state != State.WaitForAvailable || !IsOnSale)
            return;
        state = State.Shopping;
        UpdateStage();
    }

    /// <summary>The entity of a map object if it is of the guided type, else null.</summary>
    EntityBase GuidedEntity(IMapObject dragged) => dragged is MapObject { data.Entity: var entity } && entity.EntityData == Entity ? entity : null;
}
