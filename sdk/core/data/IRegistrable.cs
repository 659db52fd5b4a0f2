namespace Vantor.SDK;

/// <summary>Something that enters itself into a collection when it is initialised.</summary>
public interface IRegistrable : IInitialize
{
    void Register();
    void Unregister();

    /// <summary>Its place among other registrable objects.</summary>
    Delay.Priority GetRegisterPriority => Delay.Priority.Normal;

    void IInitialize.Init() => Register();
    void IInitialize.DeInit() => Unregister();
}
