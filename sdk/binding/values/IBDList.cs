namespace Vantor.SDK;

/// <summary>A bindable value whose content is a list that tells of its changes.</summary>
public interface IBDList : IBindingDataType;
