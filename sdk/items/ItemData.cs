namespace Vantor.SDK;

/// <summary>What is known of one kind of goods.</summary>
public abstract class ItemData : DataAsset;
