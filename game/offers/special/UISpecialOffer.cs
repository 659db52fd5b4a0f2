namespace Vantor.Game;

public class UISpecialOffer : LimitedOfferWindowBase<SpecialOffer>;
