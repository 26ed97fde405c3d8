namespace Nookery.Game;

/// <summary>The banner of a plugin that has one call for loading and showing it.</summary>
sealed class SingleBannerLane(SingleAdAdapter owner, AdRule rule) : BannerLane(owner, rule)
{
    protected override void Present(AdPlacementBanner placement, AdECPMItem? ad)
    {
        if (placement.isLoading)
            Bridge?.Move(new(Format) { How = How });
        else if (ad is not null)
            Bridge?.Show(new(Format, Id: LastId = ad.adsId) { How = How });
    }

    protected override void Request(AdPlacementBase placement, AdCall call)
    {
        Bridge?.Show(call with { How = How });

        // The load would put it up although nobody wants it there.
        if (placement is AdPlacementBanner { isShow: false })
            Bridge?.Hide(call);
    }

    protected override bool StopsHere(AdPlacementBase placement)
    {
        if (!placement.adECPM.list[placement.adECPM.idxCurrEcpm].isLoaded)
            return false;

        End(placement, isOk: true);
        return true;
    }
}
