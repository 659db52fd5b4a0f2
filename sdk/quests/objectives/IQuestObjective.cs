namespace Vantor.SDK;

/// <summary>A goal as the quest windows show it.</summary>
public interface IQuestObjective
{
    string Text { get; }
    Sprite Icon { get; }
    double Progress { get; }
    double MaxProgress { get; }
    bool IsComplete { get; }
    bool CanShow { get; }
    bool CanSkip { get; }

    void Show();
    void Skip();
}
