namespace Vantor.Game;

/// <summary>The window of the first special offer. Windows are found by their class, so it needs one of its own.</summary>
public class UIStarterPackOffer : UISpecialOffer;
