namespace Cloverfold.Tests;

/// <summary>Takes the rewards of full sets in the album, and buys a first piece when a quest waits for one.</summary>
sealed class CompletingSets : Activity
{
    public override Turns Turn => Turns.Rewards;

    public override bool Act()
    {
        if (Usable<EntityCollections>() is not [var school])
            return false;
        if (school.Collections.Find(static set => set.CanComplete) is { } full)
            return Try($"completes {full.Data}", () => Complete(full));
        var asked = school.Collections.Find(static set => Goals.Ask<QuestLogicCollectionProgress>(goal => goal.Collection.Entry == set.Data));
        return asked != null && Owned("gem") >= 5 && Try($"buys a piece of {asked.Data}", () => BuyPiece(asked));
    }

    static bool Complete(ItemCollections set)
    {
        var before = set.Completed;
        Hands.Tap(Show(set).Transform.Find("Take").SceneObject);
        var album = WindowBase.GetElement<UIPlayerItemsCollections>();
        for (var taps = 0; album.State.Value == UIPlayerItemsCollections.WindowState.Reward && taps < 20; taps++)
            Hands.Tap(Pointer.ScreenSize / 2);
        return set.Completed > before;
    }

    static bool BuyPiece(ItemCollections set)
    {
        var before = set.CurrentProgress;
        var missing = Show(set).GetAllBelow<CollectionItemPrefab>().Find(static cell => !cell.hasItem);
        Hands.Tap(missing.Transform.Find("Buy").SceneObject);
        Hands.Tap(Hands.Opened<UIDialog>().SceneObject.GetBelow<UIDialogButton>().SceneObject);
        return set.CurrentProgress > before;
    }

    static SceneObject Show(ItemCollections set)
    {
        Hands.Tap("Buttons/20-album");
        var album = Hands.Opened<UIPlayerItemsCollections>();
        if (!album.CurrentPageCollections().Contains(set))
            Hands.Tap("Arrows/Next");
        return Hands.ScrollTo(album.SceneObject.GetBelow<ScrollView>(),
            () => album.SceneObject.GetAllBelow<UIItemCollectionsView>().Find(view => view.DataContext == set).SceneObject);
    }
}
