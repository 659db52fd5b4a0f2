namespace Vantor.SDK;

/// <summary>A bindable value that holds a list which raises change events.</summary>
public interface IBDList : IBindingDataType;
