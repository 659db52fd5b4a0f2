namespace Vantor.Game;

/// <summary>A field view whose crop models come from the catalogue, and may have to be downloaded.</summary>
public class EntityFarmViewAddressablePrefab : EntityFarmViewPrefab<EntityFarmViewAddressablePrefab.PrefabLink>
{
    protected override bool IsLinkOf(PrefabLink link, ItemData item) => link.Item.Entry == item;

    protected override ContentOperation<SceneObject> Load(PrefabLink link) => ContentStore.Load<SceneObject>(link.AssetRef);

    protected override string PathOf(PrefabLink link) => link.AssetRef.ToString();

    public class PrefabLink
    {
        public ItemData.Reference Item;
        public ContentReference AssetRef = new();
    }
}
