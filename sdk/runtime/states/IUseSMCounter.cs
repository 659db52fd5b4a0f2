namespace Vantor.SDK.States;

/// <summary>Tells of things to count, by key.</summary>
public interface IUseSMCounter : IUseSM
{
    event Action<string> OnAddCountSM;
    event Action<string> OnResetCountSM;
}
