namespace Vantor.SDK;

/// <summary>Marks components that are disabled in the copies of world objects shown in windows.</summary>
public interface IDisableInGUI;
