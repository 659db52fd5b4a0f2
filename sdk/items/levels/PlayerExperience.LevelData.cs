/*
 * Describes blocks of levels: the experience and conditions for leaving a level, and the rewards
 * for it. One LevelData serves a whole block, so its results depend on the arguments it was last
 * given. Init stores them and starts the conditions, InitExpressions stores them without starting
 * anything, and Deinit stops the conditions. GetRewards turns each RewardDynamic, whose count is a
 * formula, into a Reward with a fixed count.
 */
namespace Vantor.SDK;

public partial class PlayerExperience
{
    /// <summary>How the level-up window shows a reward.</summary>
    public enum RewardType
    {
        Main = 0,
        Secondary = 1,
        Hidden = 2,
        Highlight = 3,
    }

    /// <summary>A block of levels. In its formulas L is the level and LL the level within the block, counted from 0.</summary>
    public class LevelData
    {
        [Description("the first level of the block")] public int Level;
        [Stored, Description("the experience that it takes to leave a level")] Expression experienceExpression = new("L * 100");
        [Description("the rewards for leaving a level")] public List<RewardDynamic> RewardDynamicList = [];
        [Description("what else it takes to leave a level")] public Condition[] Conditions = [];

        Expression.Arg[] arguments;

        public double Experience
        {
            get => experienceExpression.Evaluate(arguments);
            // Replaces the formula with a constant for the whole block. The cast drops the
            // fraction, so 150.9 becomes 150.
            set => experienceExpression.Formula = ItemDynamic.AsFormula((int)value);
        }

        /// <summary>
        /// Builds new rewards at each call, with counts for the current arguments.
        /// </summary>
        public Reward[] GetRewards() => RewardDynamicList.Select(reward => reward.AsReward(arguments));

        public void Init(Expression.Arg[] _arguments)
        {
            arguments = _arguments;
            foreach (var condition in Conditions)
                condition.Init(_arguments);
        }

        /// <summary>
        /// Use this to look at a level's numbers: conditions that are already running go on, and
        /// others stay stopped.
        /// </summary>
        public void InitExpressions(Expression.Arg[] _arguments)
        {
            arguments = _arguments;
            foreach (var condition in Conditions)
                condition.InitExpressions(_arguments);
        }

        public void Deinit()
        {
            foreach (var condition in Conditions)
                condition.Deinit();
        }
    }

    public class RewardDynamic : ItemDynamic
    {
        public RewardType RewardType;

        public RewardDynamic() { }
        /// <summary>
        /// An ItemDynamic has no reward type, so the new reward starts as Main, the value 0.
        /// </summary>
        public RewardDynamic(ItemDynamic _item) : base(_item) { }
        public RewardDynamic(int _id, string _pCount) : base(_id, _pCount) { }
        public RewardDynamic(int _id, double _pCount) : base(_id, _pCount) { }
        public RewardDynamic(ItemData _data, string _count) : base(_data, _count) { }

        public Reward AsReward(params Expression.Arg[] args) => new(Data, GetCount(args)) { RewardType = RewardType };
    }

    public class Reward : Item
    {
        public RewardType RewardType;

        public Reward() { }
        public Reward(Item item) : base(item) { }
        public Reward(JsonObject jsonData) : base(jsonData) { }
        public Reward(int id, double count) : base(id, count) { }
        public Reward(ItemData data, double count) : base(data, count) { }

        public override void CopyFrom(IItem source)
        {
            base.CopyFrom(source);
            // A plain item carries no reward type, so copying from one leaves the present type as
            // it is.
            if (source is Reward reward)
                RewardType = reward.RewardType;
        }
    }
}
