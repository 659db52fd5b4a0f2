namespace Vantor.SDK.States;

/// <summary>An owner that reports completed actions by key.</summary>
public interface IUseSMCondition : IUseSM
{
    event Action<string> OnConditionComplete;
}
