namespace Vantor.Game;

/// <summary>Plays particle effects on the items of a room that are unlocked or changed, and over the room when it pays a reward.</summary>
public class RoomEffectsSpawner : SceneComponent
{
    const float PartEffectTime = 2;

    [Stored, Description("played on the parts of a look that is unlocked")] string[] unlockEffect = ["explosion"];
    [Stored, Description("played on the parts of a look that is picked")] string[] finalPlacementEffect = ["stars"];
    [Stored] string effectOnRewardCollected = "";
    [Stored] InteriorView roomView;

    public IRoom CurrentRoom { get; private set; }

    /// <summary>Listens to this room in place of the one before.</summary>
    public void Initialize(IRoom room)
    {
        DeInitialize();
        CurrentRoom = room;
        room.OnVariantPicked += OnVariantPicked;
        room.OnVariantUnlocked += OnVariantUnlock;
        room.OnRoomCollectReward += OnCollectReward;
    }

    public void DeInitialize()
    {
        if (CurrentRoom == null)
            return;
        CurrentRoom.OnVariantPicked -= OnVariantPicked;
        CurrentRoom.OnVariantUnlocked -= OnVariantUnlock;
        CurrentRoom.OnRoomCollectReward -= OnCollectReward;
        CurrentRoom = null;
    }

    protected override void WhenDestroyed() => DeInitialize();

    void OnVariantUnlock(string _item, string _variant, RoomItemGroup.LockType _lockType) => SpawnEffect(_item, _variant, unlockEffect);

    void OnVariantPicked(string _item, string _variant) => SpawnEffect(_item, _variant, finalPlacementEffect);

    void OnCollectReward(Item[] items, int number) => PlayFinishEffectOnCollectReward();

    void SpawnEffect(string _item, string _variant, string[] _effects)
    {
        var data = CurrentRoom.Data;
        if (data.FindStage(_item) is not { } stage || data.GetGroup(_item) is not { } group)
            return;
        // The view needs longer to reach a group that is far from the middle.
        var delay = Vector2.Distance(group.cameraNode, new Vector2(0.5f));
        for (var level = 0; level < Math.Min(stage.level, group.levels.Count); level++)
            foreach (var upgrade in group.levels[level].itemStates)
                foreach (var effect in _effects)
                    Delay.CallIn(() => PlayEffect(data, upgrade.item, upgrade.GetVariant(data, _variant), effect), delay);
    }

    void PlayEffect(RoomData _room, string _item, string _variant, string _effect)
    {
        if (!IsShowing(_room))
            return;
        foreach (var part in _room.GetItemVariant(_item, string.IsNullOrEmpty(_variant) ? _room.defaultVariant : _variant)?.Parts ?? [])
            if (roomView.Parts.TryGetValue(part.slot, out var slot) && EffectsImplementation.Spawn(slot.Transform.Position, _effect, Transform, PartEffectTime) == null)
                return;
    }

    void PlayFinishEffectOnCollectReward()
    {
        if (!string.IsNullOrEmpty(effectOnRewardCollected) && IsShowing(CurrentRoom.Data))
            EffectsImplementation.Spawn(roomView.Transform.Position, effectOnRewardCollected, Transform);
    }

    bool IsShowing(RoomData room) => this != null && SceneObject.ActiveInTree && roomView.CurrentLoadRoom?.Data == room;
}
