namespace Vantor.SDK;

/// <summary>Marks components that are switched off on the copies of their objects that windows show.</summary>
public interface IWorldOnly;
