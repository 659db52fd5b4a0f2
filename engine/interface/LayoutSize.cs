namespace Vantor.Engine;

/// <summary>The sizes that a layout reads from a child: its minimum length, its preferred length and its share of the free space.</summary>
public enum LayoutSize { Min, Preferred, Flexible }
