namespace Vantor.Game;

/// <summary>The upgrades of one entity, in the order in which the player takes them. Only their states are saved: a load applies the effects again.</summary>
public partial class ComponentUpgradesData : ComponentData<ComponentUpgrades, ComponentUpgradesSettings>
{
    public enum CanTakeUpgradeResult
    {
        Error = -1,
        Success = 0,
        NeedItems = 2,
        NoAd = 3,
        FailCondition = 4,
    }

    const string StatesKey = "u";

    /// <summary>May supply one more argument for the price formulas.</summary>
    public static Func<Expression.Arg> OnGetCustomParameter;

    [Continued, Description("in their order; each says only how it differs from the one before")]
    public UpgradePack[] Upgrades = [];

    // The saved states of packs that this version lacks. They are written back as they were.
    readonly JsonArray unknownStates = [];

    /// <summary>Raised with the index of the pack when any entity has received an upgrade. A load does not raise it.</summary>
    public static event Action<ComponentUpgradesData, int> OnUpgradeRecieved;

    public int UpgradeCount => Upgrades.Length;

    /// <summary>The first pack that was never taken, or -1.</summary>
    public int NextUpgradeIndex => Array.FindIndex(Upgrades, static pack => pack?.Upgrade?.State == UpgradeData.ActivationState.Inactive);

    public UpgradePack NextUpgrade => GetUpgrade(NextUpgradeIndex);

    /// <summary>The first active pack, or -1.</summary>
    public int CurrentUpgradeIndex => Array.FindIndex(Upgrades, IsActive);

    /// <summary>The last active pack, or -1. It differs from <see cref="CurrentUpgradeIndex"/> where upgrades add up.</summary>
    public int HighestUpgradeIndex => Array.FindLastIndex(Upgrades, IsActive);

    public static void CallUpgradeReceived(ComponentUpgradesData data, int index) => OnUpgradeRecieved?.Invoke(data, index);

    /// <summary>Returns null for an index without a pack.</summary>
    public UpgradePack GetUpgrade(int index) => index >= 0 && index < Upgrades.Length ? Upgrades[index] : null;

    /// <summary>The index of the pack that holds the upgrade, or -1.</summary>
    public int IndexOf(UpgradeData upgrade) => Array.FindLastIndex(Upgrades, pack => pack?.Upgrade == upgrade);

    public bool IsUpgradeTaken(int index) => IsActive(GetUpgrade(index));

    public Item GetUpgradeHardPrice(int index) => GetUpgrade(index) == null ? null : Owner.GetBuyUpgradePrice(index);

    public Item[] GetRequiredItems(UpgradePack pack)
    {
        var position = Entity.Controller == null ? -1 : Entity.Controller.GetEntities(Entity.EntityData).IndexOf(Entity);
        List<Expression.Arg> arguments = [new("L", Player.Current.level), new("I", position), new("NU", Array.IndexOf(Upgrades, pack))];
        if (OnGetCustomParameter != null)
            arguments.Add(OnGetCustomParameter());
        return ItemDynamic.AsItems(pack.ItemDynamics, [.. arguments]) ?? [];
    }

    /// <summary>Tests neither whether the pack is taken nor its player level.</summary>
    public CanTakeUpgradeResult CanTakeUpgrade(UpgradePack pack)
    {
        if (pack == null)
            return CanTakeUpgradeResult.Error;
        if (!pack.AreConditionsTrue())
            return CanTakeUpgradeResult.FailCondition;
        if (pack.ForAd)
            return AdsVantor.RewardVideoReady(pack.AdTag) ? CanTakeUpgradeResult.Success : CanTakeUpgradeResult.NoAd;
        return PlayerItems.Current.CanRemoveItems(GetRequiredItems(pack)) ? CanTakeUpgradeResult.Success : CanTakeUpgradeResult.NeedItems;
    }

    /// <summary>Earlier upgrades stay active. For a video pack this returns Error, and takes the pack when the video has been watched.</summary>
    /// <param name="free">The price is settled already.</param>
    public CanTakeUpgradeResult TakeUpgrade(UpgradePack pack, bool free)
    {
        if (!free && CanTakeUpgrade(pack) is var refusal and not CanTakeUpgradeResult.Success)
            return refusal;
        var index = Array.IndexOf(Upgrades, pack);
        if (index < 0 || IsUpgradeTaken(index) || Entity.IsDestroyed)
            return CanTakeUpgradeResult.Error;
        if (!free && pack.ForAd)
        {
            AdsVantor.ShowRewardVideo(isWatched =>
            {
                if (isWatched)
                    TakeUpgrade(pack, true);
            }, pack.AdTag);
            return CanTakeUpgradeResult.Error;
        }
        if (!free && !PlayerItems.Current.RemoveItems(GetRequiredItems(pack), Entity.ViewGameObject))
            return CanTakeUpgradeResult.NeedItems;
        PlayerItems.Current.AddItems(pack.Rewards, Entity.ViewGameObject, ProcessMethod.NoCheck, pack.displayType);
        pack.Upgrade?.Activate(Entity);
        CallUpgradeReceived(this, index);
        return CanTakeUpgradeResult.Success;
    }

    /// <summary>For developers: takes the first packs without payment, and switches the others off for good.</summary>
    public void ForceSetLevel(int level)
    {
        level = Math.Clamp(level, 0, Upgrades.Length);
        for (var i = 0; i < Upgrades.Length; i++)
            if (i < level)
                ActivateAlone(i);
            else
                Upgrades[i]?.Upgrade?.Deactivate();
        CallUpgradeReceived(this, level);
    }

    /// <summary>Activates a pack in place of the earlier ones of the same class.</summary>
    public void ActivateAlone(int index)
    {
        if (GetUpgrade(index)?.Upgrade is not { } upgrade)
            return;
        for (var i = 0; i < index; i++)
            if (Upgrades[i]?.Upgrade is { } earlier && earlier.GetType() == upgrade.GetType())
                earlier.Deactivate();
        upgrade.Activate(Entity);
    }

    public override void OnSettingsChanged()
    {
        Upgrades ??= [];
        if (Settings.UpgradeCount >= 0)
            Array.Resize(ref Upgrades, Settings.UpgradeCount);
        for (var i = Upgrades.Length - 1; i >= 0; i--)
            (Upgrades[i] ??= new()).ConvertLegacyItems(this);
    }

    public override void OnInit()
    {
        for (var i = Upgrades.Length - 1; i >= 0; i--)
            Upgrades[i]?.Upgrade?.Init(Entity);
    }

    public override void OnDestroy()
    {
        foreach (var pack in Upgrades)
            pack?.Upgrade?.Deactivate();
        for (var i = Upgrades.Length - 1; i >= 0; i--)
            Upgrades[i]?.Upgrade?.DeInit(Entity);
    }

    public override JsonObject Serialize()
    {
        // Every type has this data, so one without packs counts as having no upgrades.
        if (Upgrades.Length == 0 && unknownStates.Count == 0)
            return null;
        var states = new JsonArray();
        foreach (var pack in Upgrades)
            states.Add((pack?.Upgrade?.State ?? UpgradeData.ActivationState.Inactive).ToString());
        states.AddRange(unknownStates);
        return new JsonObject { [StatesKey] = states };
    }

    public override void Deserialize(JsonObject _data)
    {
        var states = _data.Get<JsonArray>(StatesKey) ?? [];
        unknownStates.Clear();
        for (var i = 0; i < states.Count; i++)
        {
            if (i >= Upgrades.Length)
                unknownStates.Add(states[i]);
            else if (Upgrades[i]?.Upgrade is { } upgrade && Enum.TryParse(states[i]?.ToString(), out UpgradeData.ActivationState state))
                Restore(upgrade, state);
        }
        if (unknownStates.Count > 0)
            EngineLog.Warning($"{Entity} was saved with more upgrades than it has now. They stay in the profile.", Entity);
    }

    static bool IsActive(UpgradePack pack) => pack?.Upgrade?.State == UpgradeData.ActivationState.Active;

    void Restore(UpgradeData upgrade, UpgradeData.ActivationState state)
    {
        if (state == UpgradeData.ActivationState.Deactivated)
            upgrade.InitDeactivatedState();
        else if (state == UpgradeData.ActivationState.Active)
            upgrade.Activate(Entity);
    }
}
