namespace Vantor.SDK;

/// <summary>Marks what has bindable properties for binders to show.</summary>
public interface IViewModel;
