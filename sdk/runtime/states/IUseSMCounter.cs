namespace Vantor.SDK.States;

/// <summary>An owner that reports countable events by key.</summary>
public interface IUseSMCounter : IUseSM
{
    event Action<string> OnAddCountSM;
    event Action<string> OnResetCountSM;
}
