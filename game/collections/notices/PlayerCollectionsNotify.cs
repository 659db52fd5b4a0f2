namespace Vantor.Game;

/// <summary>Tells binders whether any set can be completed.</summary>
public class PlayerCollectionsNotify : SceneComponent, IViewModel
{
    public BDEnum<CollectionStatus> CollectionIconMode { get; } = new();

    protected override void WhenEnabled()
    {
        Player.OnLoadFinished += OnLoaded;
        EntityCollections.OnCollectionCanCompleted += OnCollectionChanged;
        EntityCollections.OnCollectionCompleted += OnCollectionChanged;
        Check();
    }

    protected override void WhenDisabled()
    {
        Player.OnLoadFinished -= OnLoaded;
        EntityCollections.OnCollectionCanCompleted -= OnCollectionChanged;
        EntityCollections.OnCollectionCompleted -= OnCollectionChanged;
    }

    void OnLoaded(Player player, bool isFirstLoad) => Check();

    void OnCollectionChanged(ItemCollections record) => Check();

    void Check() =>
        CollectionIconMode.Value = EntityCollections.Current is { AnyCanComplete: true } ? CollectionStatus.CanBeCompleted : CollectionStatus.NotCompleted;
}
