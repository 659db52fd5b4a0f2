namespace Vantor.SDK;

/// <summary>An object that registers itself in a collection when it is initialised.</summary>
public interface IRegistrable : IInitialize
{
    void Register();
    void Unregister();

    /// <summary>Its place among other registrable objects.</summary>
    Delay.Priority GetRegisterPriority => Delay.Priority.Normal;

    void IInitialize.Init() => Register();
    void IInitialize.DeInit() => Unregister();
}
