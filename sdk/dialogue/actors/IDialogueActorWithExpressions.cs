namespace Vantor.SDK;

/// <summary>An actor with named moods.</summary>
public interface IDialogueActorWithExpressions
{
    void SetExpression(string name);
    string[] GetExpressions();
}
