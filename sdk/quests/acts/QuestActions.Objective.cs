namespace Vantor.SDK;

public partial class QuestActions
{
    /// <summary>One line in the list of a quest's goals, as it is at this moment.</summary>
    public class Objective(QuestLogic _owner, string _text) : IQuestObjective
    {
        public readonly QuestLogic Owner = _owner;

        double progress;
        Sprite icon;
        bool isComplete;

        public Objective(QuestLogic _owner, string _text, double _progress, double _maxProgress, bool? _isComplete = null)
            : this(_owner, _text, null, null, _progress, _maxProgress, _isComplete) { }

        public Objective(QuestLogic _owner, string _text, Sprite _icon, double _progress, double _maxProgress, bool? _isComplete = null)
            : this(_owner, _text, null, _icon, _progress, _maxProgress, _isComplete) { }

        public Objective(QuestLogic _owner, string _text, string _hint, double _progress, double _maxProgress, bool? _isComplete = null)
            : this(_owner, _text, _hint, null, _progress, _maxProgress, _isComplete) { }

        public Objective(QuestLogic _owner, string _text, string _hint, Sprite _icon, double _progress, double _maxProgress, bool? _isComplete = null)
            : this(_owner, _text)
        {
            (Hint, icon) = (_hint, _icon);
            SetProgress(_progress, _maxProgress, _isComplete);
        }

        public Objective(QuestLogic _owner, string _text, bool _isDone) : this(_owner, _text, null, null, _isDone) { }
        public Objective(QuestLogic _owner, string _text, Sprite _icon, bool _isDone) : this(_owner, _text, null, _icon, _isDone) { }
        public Objective(QuestLogic _owner, string _text, string _hint, bool _isDone) : this(_owner, _text, _hint, null, _isDone) { }

        public Objective(QuestLogic _owner, string _text, string _hint, Sprite _icon, bool _isDone)
            : this(_owner, _text, _hint, _icon, _isDone ? 1 : 0, 1, _isDone) { }

        public string Text { get; set; } = _text;
        public string Hint { get; set; }
        public double MaxProgress { get; set; }

        /// <summary>Never more than the target.</summary>
        public double Progress
        {
            get => IsComplete ? MaxProgress : Math.Min(progress, MaxProgress);
            set => progress = value;
        }

        /// <summary>Without one of its own, that of the quest.</summary>
        public Sprite Icon
        {
            get => icon == null && Owner.OwnerActions is { } act && act.OwnerQuest != null ? icon = act.OwnerQuest.Icon : icon;
            set => icon = value;
        }

        public bool IsComplete => isComplete || IsSkipped;
        public bool IsSkipped => Owner.IsSkipped;
        public bool CanShow => Owner.CanShow;
        public bool CanSkip => Owner.CanSkip;

        /// <summary>What the player waits for, or has waited for and not opened yet; null when nothing has been started.</summary>
        public ITimer Work => !IsComplete && Owner.Work is { IsStarted: true } work ? work : null;

        public void Show() => Owner.Show();

        public void Skip()
        {
            if (CanSkip)
                Owner.Skip();
        }

        /// <param name="_isComplete">Left out, the line is complete when it has reached its target or was complete before.</param>
        public void SetProgress(double _progress, double _maxProgress, bool? _isComplete = null)
        {
            (progress, MaxProgress) = (_progress, _maxProgress);
            isComplete = _isComplete ?? Progress >= MaxProgress;
        }

        public void SetProgress(bool _isComplete) => SetProgress(_isComplete ? 1 : 0, 1, _isComplete);

        /// <summary>The share of a price for what is still missing, rounded up, and at least 1.</summary>
        public int ScalePrice(int _price)
        {
            var missing = MaxProgress > 0 ? Math.Clamp((float)((MaxProgress - Progress) / MaxProgress), 0, 1) : 0;
            return Math.Max(1, (int)MathF.Ceiling(missing * _price));
        }
    }
}
