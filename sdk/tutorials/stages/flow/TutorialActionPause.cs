namespace Vantor.SDK;

/// <summary>Holds its list until that jumps elsewhere or stops.</summary>
public class TutorialActionPause : TutorialAction;
