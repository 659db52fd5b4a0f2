namespace Vantor.Game;

/// <summary>What the player has of one <see cref="SkinData"/>. Change it through the <see cref="SkinManager"/>.</summary>
public class Skin(SkinData data) : ISerializable<JsonObject>
{
    /// <summary>The end time of an unlock that lasts for ever.</summary>
    public const long Permanent = -1;

    bool isUnlocked;
    Moment end = Permanent;

    public SkinData Data => data;
    public int ID => data.ID;
    public string Name => data.ObjectName;
    public Sprite Icon => data.Icon;
    public string Title => data.title.Localize();
    public string Description => data.description.Localize();
    public string UnlockDescription => data.unlockDescription.Localize();
    public int OwnerID => data.ownerId;
    public int ConnectedItem => data.connectedItem;
    public bool IsDefault => data.isDefault;
    public List<Item> Price => data.price;
    public SkinOwner Owner => SkinManager.Active.GetOwnerById(OwnerID);
    public bool IsUnlockedByDefault => data.isDefault || data.isUnlocked;
    public bool IsActivated => Owner.CurrentSkin == this;
    public bool IsTemporary => isUnlocked && EndTime > 0;

    /// <summary>Whether it is on sale at all. It stays true after the purchase.</summary>
    public bool IsBuyable => !IsUnlockedByDefault && data.isBuyable;

    /// <summary>The time of the clock at which a lent skin is locked again.</summary>
    public long EndTime { get => end; set => end = value; }

    /// <summary>Setting it to false also cancels the timed lock.</summary>
    public bool IsUnlocked
    {
        get => isUnlocked;
        set
        {
            isUnlocked = value;
            if (!value)
                Delay.RemoveQueue(this);
        }
    }

    public void Init() => (isUnlocked, EndTime) = (IsUnlockedByDefault, Permanent);

    public SkinState GetState() => IsActivated ? SkinState.Activated : isUnlocked ? SkinState.Unlocked : IsBuyable ? SkinState.Buyable : SkinState.Locked;

    public bool TryUnlock(long endTime) => SkinManager.Active.TryUnlock(this, endTime);

    public bool TryLock() => SkinManager.Active.TryLock(this);

    public JsonObject Serialize() => new() { ["unl"] = isUnlocked, ["et"] = EndTime };

    public void Deserialize(JsonObject _data) => (isUnlocked, end) = (_data.Get("unl", false), _data.Get<Moment>("et", Permanent));
}
