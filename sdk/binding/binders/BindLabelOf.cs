namespace Vantor.SDK;

/// <summary>Draws one value of the type that it expects.</summary>
public abstract class BindLabel<TValue, TComponent> : BindLabel<TValue, TComponent, IBindingDataType<TValue>> where TComponent : EngineObject;
