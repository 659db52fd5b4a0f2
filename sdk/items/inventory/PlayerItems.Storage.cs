/*
 * Keeps items as a list of entries and limits them by weight. Add and Remove change an entry's
 * count together with currentWeight, a running total that is not recounted, so changing a count
 * directly would make it wrong. CanAdd, IsFull and Add compare that total with Capacity, which
 * consists of a base and a bonus part and depends on active effects. When loading,
 * BeforeDeserialize holds a saved section until DeserializeItems passes its items to the owner's
 * storages, so Owner must be set by then.
 */
namespace Vantor.SDK;

public partial class PlayerItems
{
    /// <summary>
    /// One place where items are kept, such as the barn. It rounds counts to whole numbers and raises no item events: game code adds and removes
    /// through the inventory.
    /// </summary>
    public class Storage
    {
        public delegate void CapacityChangedDelegate(Storage _storage, double _previous, double _current);

        [NonSerialized] public PlayerItems Owner;

        /// <summary>
        /// Loading matches a saved section to its storage by this name. After a rename the old
        /// section finds no storage, and its items are added through the inventory instead.
        /// </summary>
        [Description("identifies it in saved games")] public string StorageName = "";
        public Sprite StorageIcon;
        [Description("it keeps the items that one of these accepts")] public ValueByTag.Filter[] Filters = [];

        /// <summary>An entry stays when its count falls to 0.</summary>
        [NonSerialized] public List<Item> Items = [];

        /// <summary>The ids of all items that belong here.</summary>
        [NonSerialized] public HashSet<int> FilteredItems = [];

        [Stored] double baseCapacity = 40;
        [Stored, Description("while the player has this effect, the bonus capacity counts")] EffectData.Reference bonusEffect;
        [Stored, Description("while the player has this effect, there is no limit")] EffectData.Reference unlimitedEffect;
        [Stored] double baseBonusCapacity = 20;

        double currentWeight, additionalBaseCapacity, additionalBonusCapacity;
        /// <summary>
        /// The saved section, held only between BeforeDeserialize and DeserializeItems.
        /// </summary>
        JsonObject jsonData;

        public static event CapacityChangedDelegate OnCapacityChanged;

        /// <summary>The player should be offered a larger storage.</summary>
        public static event Action<Storage> OnUpgradeRequested;

        /// <summary>A storage has been enlarged.</summary>
        public static event Action<Storage, SceneObject> OnStorageUpdate;

        public double CurrentWeight => currentWeight;
        public double Capacity => GetCapacity(BonusIsActive);

        public double BaseCapacity => baseCapacity + additionalBaseCapacity;
        public double StartingBaseCapacity => baseCapacity;

        public double BonusCapacity => baseBonusCapacity + additionalBonusCapacity;
        public double StartingBonusCapacity => baseBonusCapacity;

        /// <summary>The capacity with the bonus, whether that is active or not.</summary>
        public double GetBonusCapacity => GetCapacity(true);

        public bool BonusIsActive => IsActive(bonusEffect);
        public bool Unlimited => IsActive(unlimitedEffect);
        public bool IsFull => !Unlimited && currentWeight >= Capacity;

        /// <summary>What upgrades add. It is not saved here.</summary>
        public double AdditionalBaseCapacity
        {
            get => additionalBaseCapacity;
            set
            {
                // Reading Capacity before and after the change gives listeners the effective
                // values. With a base of 40, an active bonus of 20 and a change from 0 to 10, they
                // receive 60 and 70.
                var previous = Capacity;
                additionalBaseCapacity = value;
                OnCapacityChanged?.Invoke(this, previous, Capacity);
            }
        }

        /// <inheritdoc cref="AdditionalBaseCapacity"/>
        public double AdditionalBonusCapacity
        {
            get => additionalBonusCapacity;
            set
            {
                var previous = Capacity;
                additionalBonusCapacity = value;
                // Capacity leaves out an inactive bonus, so listeners would see no difference.
                if (BonusIsActive)
                    OnCapacityChanged?.Invoke(this, previous, Capacity);
            }
        }

        public double GetCapacity(bool _includeBonus) => BaseCapacity + (_includeBonus ? BonusCapacity : 0);

        public void RequestUpgrade() => OnUpgradeRequested?.Invoke(this);

        /// <summary>
        /// It only raises the event. The capacity itself grows through the two additional
        /// capacities.
        /// </summary>
        public void CallUpgraded(SceneObject _caller) => OnStorageUpdate?.Invoke(this, _caller);

        /// <summary>
        /// This is the live list, so changes to it bypass currentWeight.
        /// </summary>
        public List<Item> GetItems() => Items;

        public Item GetItem(string _name) => Items.Find(item => item.Name == _name);

        public Item GetItem(ItemData.Reference _id)
        {
            var id = _id.ID;
            foreach (var item in Items)
                if (item.id == id)
                    return item;
            return null;
        }

        /// <summary>Returns the item's entry, and makes an empty one if there is none.</summary>
        public Item GetItemForced(ItemData.Reference _id)
        {
            if (GetItem(_id) is { } entry)
                return entry;
            Items.Add(new Item(_id, 0));
            return Items[^1];
        }

        public bool CanAdd(ItemData.Reference _id, double _count, ProcessMethod _method = ProcessMethod.Reject)
        {
            if (Unlimited || _method == ProcessMethod.NoCheck)
                return true;
            if (_method is not (ProcessMethod.Reject or ProcessMethod.Truncate))
            {
                EngineLog.Error("Unknown method: " + _method);
                return false;
            }
            var data = _id.Entry;
            if (data == null || data.Weight == ItemData.WeightMode.Weightless || Capacity <= 0)
                return true;
            // Truncate needs only some room, because Add cuts the count, while Reject needs room
            // for all of it. At 58 of 60, five more items of weight 1 pass with Truncate but not
            // with Reject.
            return _method == ProcessMethod.Truncate ? !IsFull : HasRoomFor(ItemData.WeightAdd(data, GetItem(_id)?.Count ?? 0, _count));
        }

        public bool CanRemove(ItemData.Reference _id, double _count) => _count <= (GetItem(_id)?.Count ?? 0);

        public bool Add(ItemData.Reference _id, double _count, SceneObject _object = null, ProcessMethod _method = ProcessMethod.Reject)
        {
            // Math.Round takes halves to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
            var amount = Math.Round(_count);
            // The entry is made before the check, so a refused add can leave one with count 0.
            // Serialize skips such entries.
            var entry = GetItemForced(_id);
            var isLimited = _method != ProcessMethod.NoCheck && entry.WeightMode != ItemData.WeightMode.Weightless;
            if (isLimited && !HasRoomFor(ItemData.WeightAdd(entry.Data, entry.Count, amount)))
            {
                // At 58 of 60, five items of weight 1 find room for 2, so Truncate reports an
                // excess of 3 and stores 2. At exactly 60 the room is 0: nothing is stored, yet
                // the result is true. NoCheck can push the weight over the limit, which makes the
                // room negative and the add fail.
                var room = Math.Floor(Capacity - currentWeight);
                if (_method != ProcessMethod.Truncate || room < 0)
                    return false;
                if (amount > room)
                    OnTruncateExcess?.Invoke(entry.id, amount - room, _object);
                amount = room;
            }
            // WeightAdd takes the count from before the change, so the weight must be updated
            // before the count.
            currentWeight += ItemData.WeightAdd(entry.Data, entry.Count, amount);
            entry.Count += amount;
            return true;
        }

        public bool Add(Item _item, ProcessMethod _method = ProcessMethod.Reject) => _item is null || Add(_item.id, _item.Count, null, _method);

        public bool Remove(ItemData.Reference _id, double _count)
        {
            if (_count <= 0)
                return true;
            // The rounded amount is what counts: with 2 held, removing 2.4 takes 2 and succeeds.
            var amount = Math.Round(_count);
            if (GetItem(_id) is not { } entry || entry.Count < amount)
                return false;
            // The result is added, so WeightRemove has to return a negative number for the weight
            // to fall.
            currentWeight += ItemData.WeightRemove(entry.Data, entry.Count, amount);
            entry.Count -= amount;
            return true;
        }

        public bool Remove(Item _item) => _item is null || Remove(_item.id, _item.Count);

        public void Clear()
        {
            Items.Clear();
            jsonData = null;
            currentWeight = 0;
        }

        public JsonObject Serialize() =>
            new() { ["i"] = _ISerializeableHelpers.Serialize(Items.FindAll(static item => item.Count > 0)), ["n"] = StorageName };

        public void BeforeDeserialize(JsonObject _data) => jsonData = _data;

        /// <summary>Puts each saved item into the storage where it belongs now, which may be another one.</summary>
        public void DeserializeItems()
        {
            // NoCheck keeps items that exceed the present capacity, for example when the bonus has
            // ended since the save.
            foreach (var item in Owner.ReadItems(jsonData))
                Owner.GetStorage(item.id).Add(item, ProcessMethod.NoCheck);
            jsonData = null;
        }

        /// <summary>
        /// Reaching the limit exactly is allowed: at 55 of 60, a weight of 5 still fits.
        /// </summary>
        internal bool HasRoomFor(double weight) => Unlimited || currentWeight + weight <= Capacity;

        /// <summary>
        /// An effect that is not set or has no entry counts as inactive, so a storage without an
        /// unlimitedEffect stays limited.
        /// </summary>
        static bool IsActive(EffectData.Reference effect) =>
            !effect.Equals(default) && effect.Entry is var data && data != null && data.IsActive;
    }
}
