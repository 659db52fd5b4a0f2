namespace Vantor.SDK;

/// <summary>Marks a class whose bindable properties binders can show.</summary>
public interface IViewModel;
