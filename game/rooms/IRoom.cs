namespace Vantor.Game;

/// <summary>The player's progress in one room.</summary>
public interface IRoom : ISerializable<JsonObject>, IDisposable
{
    /// <summary>Raised when a room's own condition has opened it.</summary>
    static event Action<IRoom> OnUnlocked;

    /// <summary>Raised with the item, its look and the way it was unlocked.</summary>
    event Action<string, string, RoomItemGroup.LockType> OnVariantUnlocked;

    /// <summary>Raised with the item and the look that it was asked to take.</summary>
    event Action<string, string> OnVariantPicked;

    /// <summary>Raised with the paid items and the reward's number, which counts from 1.</summary>
    event Action<Item[], int> OnRoomCollectReward;

    /// <summary>Raised when the player tries a look, and with nulls when the trying ends.</summary>
    event Action<RoomStage, string> OnSelectVariant;

    event Action OnRoomFirstOpen;

    /// <summary>The look of each item. An empty name means that the item shows nothing.</summary>
    IReadOnlyDictionary<string, string> ItemState { get; }

    RoomData Data { get; }
    IReadOnlyList<VariantUnlock> Unlocks { get; }

    /// <summary>Whether the room is open. Setting it raises no event.</summary>
    bool IsUnlock { get; set; }

    bool WasOpen { get; }

    /// <summary>The stage count of the last reward that was paid.</summary>
    int LastRewardingStep { get; }

    (RoomStage Stage, string Variant) CurrentSelectedVariant { get; }

    void FirstOpen();

    /// <summary>Previews a look without changing the room.</summary>
    void SelectVariant(RoomStage stage, string variant);

    string GetItemState(string itemName);

    /// <summary>Returns the lock of a look that the player has not unlocked yet, or null.</summary>
    RoomItemGroup.LockedStepVariant CheckItemVariantUnlock(RoomItemGroup group, string variant);

    void ToDefaultState();
    int GetFinishedCount();
    void UnlockVariant(RoomItemGroup group, string variant, RoomItemGroup.LockType type);

    /// <summary>Completes a stage with the chosen look. The caller takes the price.</summary>
    void PickVariantInStage(RoomStage stage, string variant);

    bool StepComplete(RoomStage stage);

    /// <summary>Returns whether the stage is complete, or was picked and only waits for its delay.</summary>
    bool StepPaid(RoomStage stage);

    /// <summary>Returns whether the room has changed since it was loaded.</summary>
    bool HaveProgress();

    List<RoomStage> GetNextSteps();

    /// <summary>Returns the finished stages for which another look can be chosen, the last one first.</summary>
    List<RoomStage> GetRepeatable();

    /// <summary>Returns false while a reward is due for that many finished stages.</summary>
    bool RewardCollected(int finished);

    /// <summary>Returns whether any reward is left.</summary>
    bool RewardAvailable();

    /// <summary>Pays the reward that is due. Returns true only when a presenter shows it and will call <paramref name="onCollected"/>.</summary>
    bool GiveReward(SceneObject source, Action onCollected);

    internal static void RaiseUnlocked(IRoom room) => OnUnlocked.Execute(room);
}
