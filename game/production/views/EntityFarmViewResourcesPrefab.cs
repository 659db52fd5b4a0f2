/*
 * Supplies the base class with models loaded by path through AssetStore; one link can serve
 * several crops through its ItemList, and where two links list the same item, the base takes the
 * last.
 */
namespace Vantor.Game;

/// <summary>A field view whose crop models are part of the built-in content.</summary>
public class EntityFarmViewResourcesPrefab : EntityFarmViewPrefab<EntityFarmViewResourcesPrefab.PrefabLink>
{
    protected override bool IsLinkOf(PrefabLink link, ItemData item) => link.ItemList.Contains(item);

    protected override ContentOperation<SceneObject> Load(PrefabLink link) => AssetStore.LoadAsync<SceneObject>(link.AssetRef);

    protected override string PathOf(PrefabLink link) => link.AssetRef;

    public class PrefabLink
    {
        [Description("the path of the model's template")]
        public string AssetRef = "";

        public List<ItemData.Reference> ItemList = [];
    }
}
