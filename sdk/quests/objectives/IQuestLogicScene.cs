namespace Vantor.SDK;

/// <summary>An objective that takes place in a certain scene.</summary>
public interface IQuestLogicScene
{
    string TargetScene { get; }
}
