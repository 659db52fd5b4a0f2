namespace Vantor.SDK;

public static partial class Payment
{
    /// <summary>Pays a <see cref="PaymentRequest"/>. It asks the player through a <see cref="PaymentGUIRequest"/>.</summary>
    public class PaymentRequestHandler : IRequestHandler<PaymentRequest>
    {
        public bool CanTakeRequest(PaymentRequest _request) => true;

        public async Task TakeRequest(PaymentRequest _request)
        {
            if (!CheckPrice(PlayerItems.Summed(_request.Items), nameof(PaymentRequest)))
            {
                _request.Complete(RequestResult.Failure);
                return;
            }
            if (_request.RequireConfirmation)
            {
                var confirmation = PaymentGUIRequest.Create(_request.Items).AddFlags(PaymentGUIRequest.ContextFlags.Confirmation);
                if (!await Ask(_request, confirmation, RequestResult.Cancelled))
                    return;
            }
            if (TrySettle(_request, out var shortage))
                return;

            var offer = PaymentGUIRequest.Create(shortage).SetPrice([GemPrice(shortage)]).AddFlags(PaymentGUIRequest.ContextFlags.NotEnoughResources);
            // The player may get some of the goods while the dialog is open, so the shortage is worked out again.
            if (!await Ask(_request, offer, RequestResult.Failure) || TrySettle(_request, out shortage))
                return;
            var price = _request.PayWithGems(shortage);
            if (TryTake(_request))
                _request.Complete(RequestResult.Success);
            else
                SendToBank(_request, price ?? GemPrice(shortage));
        }

        /// <summary>Returns true if the player agrees. Otherwise the payment request is complete.</summary>
        static async Task<bool> Ask(PaymentRequest request, PaymentGUIRequest question, RequestResult whenCancelled)
        {
            await RequestManager.SendRequest(question.SetPaymentRequest(request), (ISender)request);
            if (!question.IsComplete)
                await question.AwaitComplete();
            if (!request.IsComplete && !question.IsSuccess)
                request.Complete(question.Result == RequestResult.Cancelled ? whenCancelled : question.Result);
            return !request.IsComplete;
        }

        /// <summary>Completes the request and returns true, unless there is a shortage that gems can buy.</summary>
        static bool TrySettle(PaymentRequest request, out List<Item> shortage)
        {
            shortage = null;
            if (TryTake(request))
            {
                request.Complete(RequestResult.Success);
                return true;
            }
            shortage = [.. request.GetNotEnough(Inventory)];
            if (FindCurrency(shortage) is { } money)
                SendToBank(request, money);
            else if (shortage.Count == 0)
                request.Complete(RequestResult.Failure);
            return request.IsComplete;
        }

        static bool TryTake(PaymentRequest request)
        {
            if (request.IsPaid)
                return true;
            var source = request.Sender.FindViewObject();
            if (request.IsVirtualRequest ? !Inventory.CanRemoveItems(request.Items) : !Inventory.RemoveItems(request.Items, source, DisplayType.Hidden))
                return false;
            var effects = new PlayerItems.EffectStack();
            effects.Remove(PlayerItems.Summed(request.GetUnpaidItems()), source, request.DisplayType);
            PlayerItems.EffectDelayExecute(effects);
            request.MarkPaid();
            return true;
        }

        static void SendToBank(PaymentRequest request, IItem money)
        {
            request.Complete(RequestResult.Failure);
            ShowBank(money.id, money.Count, request.Sender.FindViewObject(), request.Tag);
        }
    }
}
