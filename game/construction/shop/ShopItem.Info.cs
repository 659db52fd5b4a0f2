namespace Vantor.Game;

public partial class ShopItem
{
    /// <summary>One entry of the shop, as it is for the current player when the list is filled.</summary>
    public class ShopItemInfo
    {
        public readonly EntityData Data;
        public readonly ComponentShopData ShopData;

        /// <summary>The pack that the player would buy now, the last one that applies, and the first of a higher level. Each may be null.</summary>
        public readonly EntityBuildData Pack, FinalPack, ClosestPack;

        public readonly CanBuyInfo Buyable;
        public readonly int OwnedCount, StoredCount;
        public readonly bool IsNew;

        public string Tag;
        public bool IsHidden;

        /// <summary>The shop was asked to show this entry.</summary>
        public bool IsHighlighted, Pump;

        public ShopItemInfo(EntityData type)
        {
            Data = type;
            ShopData = type.GetData<ComponentShopData>();
            (Pack, FinalPack, ClosestPack) = (ShopData.GetPack(), ShopData.GetPackLast(), ShopData.GetPackClosest());
            Buyable = ShopData.CanBuy();
            OwnedCount = EntityHelper.Count(type);
            StoredCount = PlayerEntities.Current.GetEntitiesInStorage(type.ID).Count;
            IsNew = NewsReport.IsNewEntity(type);
        }

        public bool FromStorage => StoredCount > 0;
        public string Name => Data.ObjectName.CapitalLocalize();
        public Item Price => Pack?.Item;

        /// <summary>The price of the one after that, if there is room for it and it costs more; otherwise null.</summary>
        public Item NextPrice => FinalPack != null && FinalPack.IsUnderLimit(OwnedCount + 1)
            && ShopData.GetPack(Player.Current.level, OwnedCount + 1, ComponentShopData.Population) is { } pack
            && new EntityBuildDataInstance(pack, OwnedCount + 1).Item is var next && next.Count > Price.Count ? next : null;

        public int Level => ClosestPack?.level ?? 0;
        public string CountText => FinalPack is { maxSelfCount: > 0 } ? $"{OwnedCount}/{FinalPack.maxSelfCount}" : null;

        public Modes Mode
        {
            get
            {
                if (FromStorage)
                    return Modes.InStorage;
                if (IsHidden)
                    return Modes.Hidden;
                if (Buyable.Type == CanBuyResult.Success)
                    return Price is { Count: not 0 } ? Modes.Ready : Modes.Free;
                if (ClosestPack == null)
                    return Buyable.Type == CanBuyResult.FailNeedParent ? Modes.NeedParent : Modes.BoughtOut;
                return Buyable.HasFlag(CanBuyResult.FailNeedParent) && !Buyable.HasFlag(CanBuyResult.FailInsufficientLevel) ? Modes.NeedParent : Modes.NeedLevel;
            }
        }

        /// <summary>Says why it cannot be bought yet.</summary>
        public string GetNeedLevelText()
        {
            if (Buyable.HasFlag(CanBuyResult.FailInsufficientLevel | CanBuyResult.FailLimitReached))
                return WithLevel(nameof(CanBuyResult.FailInsufficientLevel).Localize(), Level);
            var first = ShopData.ShopPacks.First();
            if (first == null)
                EngineLog.Error($"First pack for {Data} is null!");
            return WithLevel(string.Concat(Array.ConvertAll(Buyable.Message.Split(','), static key => key.Localize() + " ")), first?.level ?? 1);

            // Texts that are written from right to left may have their braces reversed.
            static string WithLevel(string text, int level) => text.Replace("}0{", "{0}").Replace("}1{", "{1}").Replace("{0}", level.ToString());
        }
    }
}
