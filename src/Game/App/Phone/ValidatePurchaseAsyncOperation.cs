using System.Collections;

namespace Brindlemor.Game.App.Phone;

/// <summary>A reward that the player has earned, and the proof of it.</summary>
public readonly record struct ValidatePurchaseParams
{
    public string ProductId { get; init; }
    public string TransactionId { get; init; }
    public string Receipt { get; init; }
    public StoreId StoreId { get; init; }
    public IServerApi ServerApi { get; init; }

    /// <summary>Why a claim fails that was never filled in.</summary>
    public string DefaultErrorMessage { get; init; }
    public bool IsInitialized { get; init; }
}

/// <summary>Claims a reward from the world's server.</summary>
public sealed class ValidatePurchaseAsyncOperation(ValidatePurchaseParams validateParams)
    : TavroAsyncOperation("ValidatePurchase"), IAsyncOperation<StoreResult>
{
    private IServerRequest<StoreResult>? _request;

    public StoreResult? Result => _request?.Result;

    protected override IEnumerator Execute()
    {
        if (!validateParams.IsInitialized)
        {
            Fail(validateParams.DefaultErrorMessage);
            yield break;
        }

        _request = validateParams.ServerApi.ValidatePurchase(
            validateParams.StoreId, validateParams.ProductId, validateParams.TransactionId, validateParams.Receipt);
        yield return _request;
        if (_request.IsCompletedSuccessfully) Success();
        else Fail(_request.StatusText);
    }
}
