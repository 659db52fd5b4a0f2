namespace Vantor.Game;

/// <summary>How a link of a queue offer is paid.</summary>
public enum PurchaseType { Money = 0, Video = 1, Free = 2 }
