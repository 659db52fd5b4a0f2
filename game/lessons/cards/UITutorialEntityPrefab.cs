/*
 * Gets a figure for the record's entity from a pool and passes the record's key to the figure's
 * UITutorialEntityView, if it has one, to choose the animation.
 */
namespace Vantor.Game;

/// <summary>Shows the figure of an entity type.</summary>
public class UITutorialEntityPrefab : UITutorialPart
{
    [Stored] MobPrefabPool _pool;

    public override void PreOpen() => _pool.Deinit();

    public override void Open(UITutorialData data)
    {
        if (data is UIData record && record.entity != null && _pool.Init(record.entity.prefab) is { } figure
            && figure.Get<UITutorialEntityView>() is { } view)
            view.Init(data.key);
    }

    public class UIData : UITutorialData
    {
        public EntityData entity;
    }
}
