namespace Vantor.SDK;

/// <summary>Marks components that are off in the copies of things of the world that windows show.</summary>
public interface IDisableInGUI;
