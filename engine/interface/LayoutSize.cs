namespace Vantor.Engine;

/// <summary>What a layout asks of a child: the least length, the wanted length, its share of free space.</summary>
public enum LayoutSize { Min, Preferred, Flexible }
