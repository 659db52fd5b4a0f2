namespace Vantor.Game;

/// <summary>An order that a designer wrote. Its generator offers it once, before any generated order. The game plays with a copy.</summary>
public class PremadeQuest : QuestInfo
{
    [Description("the player's level from which it is offered")] public byte Level = 1;
    [Description("the numbers of the generator's premade orders that must be done first")] public List<int> PreviousQuests = [];
    [Id(typeof(QuestDatabase)), Description("quests that must be running or complete")] public List<int> RequiredQuests = [];
    [Description("its heading in a window, in place of the customer's name")] public StringLocale Title;

    public new PremadeQuest Clone() => (PremadeQuest)base.Clone();

    /// <summary>The items are written only when they differ from the designer's, as they do after a video has doubled the reward.</summary>
    public override JsonObject Serialize()
    {
        var json = SerializeHead(true);
        var stored = Owner == null ? null : Owner.FindPremade(ID);
        if (stored == null)
            return json;
        if (!AreIdentical(Tasks, stored.Tasks))
            json["task"] = SerializeItems(Tasks);
        if (!AreIdentical(Rewards, stored.Rewards))
            json["rew"] = SerializeItems(Rewards);
        return json;
    }

    static bool AreIdentical(IReadOnlyList<Item> own, IReadOnlyList<Item> stored)
    {
        if (own.Count != stored.Count)
            return false;
        for (var i = 0; i < own.Count; i++)
            if (!Item.IsIdentical(own[i], stored[i]))
                return false;
        return true;
    }
}
