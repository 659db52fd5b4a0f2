namespace Vantor.Game;

public partial class ClickerManager
{
    /// <summary>One kind of find: what it gives, how many may lie about, and how soon they come back.</summary>
    public class ClickerGroup : IStored
    {
        [NonSerialized] public ClickerManager Owner;

        [Stored, Description("saved games and quests know the group by this number, from 1; never change it")]
        int index = -1;

        [Stored] string name;
        [Sound] public string CollectSound = "";

        /// <summary>How many of its finds are on the map.</summary>
        [NonSerialized] public int Usages;

        [Description("what each find gives")]
        public Item[] Drop = [];

        [Description("the most that are on the map at once")]
        public int MaxCount = 10;

        public int UnlockLevel = 1;

        [Description("a find on locked land cannot be taken")]
        public bool NeedUnlockArea;

        [Description("finds appear only while it is true")]
        public ICondition UnlockCondition;

        [Description("finds can be taken only while it is true")]
        public ICondition ClickableCondition;

        [Description("what the player is told who looks for one of its items when no find is there")]
        public StringLocale NotFoundMessage = new();

        [Description("how many the player may take in a row")]
        public ExpressionCache CollectCount = new("15 + L * 2");

        [Description("the minutes after which one more may be taken; with 0 or less, never")]
        public ExpressionCache RestoreSpeed = new("2");

        [Stored, Id(typeof(QuestDatabase)), Description("finds appear once this quest has begun; it replaces UnlockCondition")]
        int questRequired = -1;

        public event Action<ClickerGroup, bool> OnUnlockConditionChanged;

        public int Index => index >= 1 || Owner == null ? index : index = ++Owner.maxGroup;

        public string Name
        {
            get => string.IsNullOrEmpty(name) ? Autoname : name;
            set => name = string.IsNullOrEmpty(value) || value == Autoname ? null : value;
        }

        public virtual string Autoname => "New Group";

        /// <summary>How many more finds it may bring out now.</summary>
        public int AvailableCount => Math.Max(0, Math.Min(MaxCount, CollectCount - ClickerSavedata.Current.GetClicks(this)) - Usages);

        internal bool IsClickable => ClickableCondition == null || ClickableCondition.IsTrue;

        public virtual void Init()
        {
            CollectCount?.Refresh(UnlockLevel);
            RestoreSpeed?.Refresh(UnlockLevel);
            UnlockCondition?.Init();
            UnlockCondition?.OnChanged += UnlockConditionChanged;
            ClickableCondition?.Init();
        }

        public virtual void DeInit()
        {
            ClickableCondition?.DeInit();
            UnlockCondition?.OnChanged -= UnlockConditionChanged;
            UnlockCondition?.DeInit();
        }

        public void UnlockConditionChanged(ICondition sender) => OnUnlockConditionChanged?.Invoke(this, UnlockCondition.IsTrue);

        void IStored.AfterLoaded()
        {
            if (questRequired >= 0)
                (UnlockCondition, questRequired) = (new ConditionQuestBegin { QuestId = questRequired }, -1);
        }

        /// <summary>A whole number for each level of the player, worked out once from a formula.</summary>
        public class ExpressionCache(string expression) : IMadeFromText
        {
            const int DefaultLevels = 20;

            [Description("L is the player's level, U the group's UnlockLevel")]
            public string Expression = expression;

            int[] values = [0];
            Expression exp;

            public ExpressionCache() : this("20") { }

            public int Value => ValueFor(Player.Current.level);

            public static implicit operator int(ExpressionCache cache) => cache?.Value ?? -1;

            public int ValueFor(int level) => values.Length == 0 ? -1 : values[Math.Clamp(level, 1, values.Length) - 1];

            public void Refresh(int unlockLevel)
            {
                values = new int[PlayerExperience.Instance != null ? PlayerExperience.Instance.MaxLevel : DefaultLevels];
                for (var level = values.Length; level >= 1; level--)
                {
                    var value = Evaluate(level, unlockLevel);
                    values[level - 1] = double.IsFinite(value) ? (int)Math.Floor(value) : int.MinValue;
                }
            }

            /// <summary>Returns -1 when the formula cannot be read.</summary>
            public double Evaluate(int level, int unlockLevel)
            {
                if (exp == null || exp.Formula != Expression)
                    exp = new Expression(Expression);
                return exp.GetArguments() != null ? exp.Evaluate(new Expression.Arg("L", level), new Expression.Arg("U", unlockLevel)) : -1;
            }

            // Parsed at once, so that a mistake is reported with its file and line.
            void IMadeFromText.MakeFromText(string text) => new Expression(Expression = text).UpdateExpression();
        }
    }

    public class ClickerGroup<T> : ClickerGroup
    {
        [Description("each find is one of these")]
        public List<T> Clickers = [];
    }

    /// <summary>A group whose finds are entities of the class <see cref="EntityClicker"/>, and are saved with the others.</summary>
    public class EntityGroup : ClickerGroup<EntityData>
    {
        public override string Autoname => Clickers.Find(static type => type != null) is { } first ? first.ObjectName : base.Autoname;
    }

    /// <summary>A group whose finds are pooled objects, which its <see cref="ClickerArea"/>s place anew after every load.</summary>
    public class PrefabGroup : ClickerGroup<ClickerObjectInfo>;

    public class ClickerObjectInfo
    {
        public enum Mode : byte
        {
            Item = 0,
            Object = 1,
        }

        [Description("has no effect")] public Mode ObjectMode;

        [Description("the template; left out, the manager's DefaultObject")]
        public ClickerObject Object;

        [Description("what a ClickerObjectIcon shows")]
        public Sprite Icon;
    }
}
