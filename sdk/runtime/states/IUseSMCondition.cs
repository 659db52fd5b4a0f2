namespace Vantor.SDK.States;

/// <summary>Tells that something has been done, by key.</summary>
public interface IUseSMCondition : IUseSM
{
    event Action<string> OnConditionComplete;
}
