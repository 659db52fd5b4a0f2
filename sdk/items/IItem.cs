namespace Vantor.SDK;

/// <summary>An amount of one kind of goods.</summary>
public interface IItem : ILabeledIcon;
