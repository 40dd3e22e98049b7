import type { Fields } from '../../../core/lenient';
import { dateOf, fieldsOf, idOf, textOf } from '../../../core/lenient';
import type { CAPInfo, CAPMessage } from '../../../model/CAPMessage';
import { itemsOf } from '../mappers/itemsOf';
import { Resources } from '../protocol/vocabulary';
import type { QuorinAdapter } from '../QuorinAdapter';
import type { Question } from '../QuorinRequest';
import { createResourceQuery } from '../transport/documents';

interface AlertQuery {
  readonly id: string;
  readonly languages: readonly string[];
}

const getMessage =
  ({ id, languages }: AlertQuery): Question =>
  (facts) => {
    const { Message, CAP, CAPInfo } = facts.propertyLists;
    const filter = languages.map((language) => `Language==${language}`).join('||') || undefined;
    const query = { props: Message.basic, CAP: { props: CAP.basic, CAPInfos: { props: CAPInfo.basic, filter } } };
    return createResourceQuery(facts, { resourceType: Resources.Message, resourceId: id, query });
  };

export async function getCAPMessage({ requester }: QuorinAdapter, query: AlertQuery): Promise<CAPMessage> {
  const message = fieldsOf((await requester.ask(getMessage(query))).Message);
  // A message announces one alert.
  const [alert = {}] = itemsOf(message, 'CAP', 'CAP');
  return { id: idOf(message.id), infos: itemsOf(alert, 'CAPInfos', 'CAPInfo').map(infoFromJson) };
}

function infoFromJson(json: Fields): CAPInfo {
  return {
    language: textOf(json.Language),
    event: textOf(json.Event),
    senderName: textOf(json.SenderName),
    instruction: textOf(json.Instruction),
    description: textOf(json.Description),
    expires: dateOf(json.Expires),
    areasDescriptions: itemsOf(json, 'CAPAreas', 'CAPArea').map(({ AreaDesc }) => textOf(AreaDesc)),
    resources: itemsOf(json, 'CAPResources', 'CAPResource').map(({ ResourceDesc, MimeType, Uri, DerefUri }) => ({
      description: textOf(ResourceDesc),
      mimeType: textOf(MimeType),
      uri: textOf(Uri) || undefined,
      derefUri: textOf(DerefUri) || undefined,
    })),
    params: Object.fromEntries(
      itemsOf(json, 'CAPParameters', 'CAPParameter')
        .map(({ ValueName, Value }) => [textOf(ValueName), textOf(Value)])
        .filter(([name, value]) => name && value),
    ),
  };
}
