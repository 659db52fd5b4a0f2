namespace Vantor.Game;

/// <summary>Lets a storage building celebrate when its storage has been enlarged.</summary>
public class StorageView : SceneComponent, IEntityView
{
    [Stored] string storageName = "";

    EntityBase owner;

    public void Init(EntityBase entity, EntityData data) => owner = entity;

    protected override void WhenCreated() => PlayerItems.Storage.OnStorageUpdate += Storage_OnStorageUpdate;

    protected override void WhenDestroyed() => PlayerItems.Storage.OnStorageUpdate -= Storage_OnStorageUpdate;

    void Storage_OnStorageUpdate(PlayerItems.Storage storage, SceneObject caller)
    {
        if (storage.StorageName != storageName || owner == null)
            return;
        if (owner.GetData<ComponentAnimatorData>() is var animator && animator != null)
            animator.SwitchToState("level_up");
        ClickerObjectBase.PlayPuff(owner.ViewObjectWorldPosition, "PuffOrange");
    }
}
