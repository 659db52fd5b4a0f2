namespace Vantor.Game;

/// <summary>All generators of orders and prizes. The formulas that they use belong to their categories.</summary>
public class TaskDatabase : Database<TaskDatabase, TaskData, TaskDatabase.CategorySettings>
{
    /// <summary>Returns a new list of the generators that can pay the item.</summary>
    public List<TaskData> GetProducers(ItemData _item)
    {
        var producers = new List<TaskData>();
        foreach (var generator in this)
            if (generator.RewardList.GetItems().Contains(_item)
                || generator.PremadeQuests.Exists(premade => premade.Rewards.Exists(reward => reward.Data == _item)))
                producers.Add(generator);
        return producers;
    }

    /// <summary>Every formula sees the generator's Arguments, L (the player's level) and R (one random fraction for each order).</summary>
    public class CategorySettings : Settings
    {
        [Description("the currencies that each requested kind of goods earns")]
        public List<CurrencyReward> CurrencyRewards = [];

        [Description("the value of all requested goods; other formulas see it as PF")]
        public ExpressionSavedArgs TaskPrice = new("50 + 25*(R*3+L^1.3)");

        [Description("the Sizes of the requested goods add up to this at most")]
        public ExpressionSavedArgs TaskSize = new("3 + 0.5*(L^0.5)");

        [Description("the most kinds of goods in one order")]
        public ExpressionSavedArgs TaskPositionsMax = new("4");

        [Description("how many of one kind; P is its price, S its Size, SF the sum of all Sizes, r a random fraction")]
        public ExpressionSavedArgs TaskItemCount = new("PF * S / (SF * P)");

        [Description("the price of one requested item; empty means its BasicPrice")]
        public ExpressionSavedArgs TaskPositionPrice = new("");

        [Description("how likely an item is asked for; W is its group's Weight, C how many the player has; empty means W")]
        public ExpressionSavedArgs TaskWeightFormula = new("");

        [Description("the chance, 0 to 1, that an order also pays from the RewardList; P is the coins that it pays")]
        public ExpressionSavedArgs ItemDropProbability = new("0.25 + R*0.25");

        [Description("the Sizes of the reward items add up to this at most")]
        public ExpressionSavedArgs RewardSize = new("2 + R * 2");

        [Description("the most kinds of reward items")]
        public ExpressionSavedArgs RewardPositionsMax = new("1");

        [Description("how many of one reward item; RW is the sum of the unit prices of the requested goods")]
        public ExpressionSavedArgs RewardItemCount = new("1");

        [Description("a reward whose count is below 1 is left out instead of being paid as 1")]
        public bool RewardRemoveZeroCountItem;

        [Description("the price of one reward item; empty means its BasicPrice")]
        public ExpressionSavedArgs RewardPositionPrice = new("");

        [Description("how likely a reward item is drawn; empty means its group's Weight")]
        public ExpressionSavedArgs RewardWeightFormula = new("");
    }

    public class CurrencyReward
    {
        [Description("the currency")] public ItemData Type;

        [Description("what one kind of goods earns; C is the requested count, P the price of one, E its experience")]
        public ExpressionSavedArgs PriceFormula = new("P * C");

        public QuestRewardVisibility Visibility = QuestRewardVisibility.Normal;

        public CurrencyReward() { }
        public CurrencyReward(ItemData _item, string _expression) => (Type, PriceFormula) = (_item, new(_expression));
    }
}
