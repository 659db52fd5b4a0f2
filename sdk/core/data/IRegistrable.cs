namespace Vantor.SDK;

/// <summary>An object that registers itself in a collection when it is initialised.</summary>
public interface IRegistrable : IInitialize
{
    void Register();
    void Unregister();

    /// <summary>Its priority in the order of registration.</summary>
    Delay.Priority GetRegisterPriority => Delay.Priority.Normal;

    void IInitialize.Init() => Register();
    void IInitialize.DeInit() => Unregister();
}
