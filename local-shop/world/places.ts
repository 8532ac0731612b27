/**
 * All cities and localities, and the stores that deliver there. The lists of localities and pincodes, the address search
 * and the map all use this data. Pincodes with `isServiceable: false` are on the map, but no store delivers there.
 */
export type CountryCode = 'IN' | 'AE' | 'OM';

export type Locality = {
  name: string;
  lat: number;
  lng: number;
  /** The main road and a landmark of the locality. */
  road: string;
  landmark: string;
};

export type Pincode = {
  pincode: string;
  isServiceable: boolean;
  /** True if stores deliver to the whole pincode, not only to the listed localities. */
  isFullyServiceable?: boolean;
  /** True if the pincode is too far away for immediate delivery. */
  isScheduledOnly?: boolean;
  localities: Locality[];
};

export type Stores = { standard?: string; express?: string; miniFactory?: string; klvDaily?: string };

/** A city and its stores. In GCC countries, such a city, for example "Dubai", is usually the `subcity` in the API. */
export type City = {
  name: string;
  aliases: string[];
  state: string;
  popular: boolean;
  lat: number;
  lng: number;
  stores: Stores;
  /** True if the app shows either express or scheduled delivery, and the customer can switch. */
  hasModeSwitch?: true;
  /** True if the home screen has one tile for the express store and the mini factory together. */
  combinedExpressTile?: true;
  /** True if the delivery time of the express store depends on the distance from the centre of the city. */
  dynamicDeliveryTime?: true;
  /** True if KLV Daily delivers together with the main store. Otherwise, KLV Daily has slots of its own. */
  dailyInStandardSlot?: true;
  /** True if the mini factory replaces the main store. */
  miniFactoryAsFactory?: true;
  pincodes: Pincode[];
};

export type Country = {
  code: CountryCode;
  /** The short name, such as "UAE". */
  name: string;
  /** The full name, such as "United Arab Emirates". */
  area: string;
  /** In GCC countries, the city name that the API uses for the whole country. */
  mainCity: string;
  phoneCode: string;
  cities: City[];
};

export const countries: Country[] = [
  {
    code: 'IN', name: 'India', area: 'India', mainCity: 'Bengaluru', phoneCode: '+91',
    cities: [
      {
        name: 'Bengaluru', aliases: ['Bangalore'], state: 'Karnataka', popular: true, lat: 12.9716, lng: 77.5946,
        stores: { standard: '1', express: '21', miniFactory: '31', klvDaily: '41' },
        pincodes: [
          {
            pincode: '560038', isServiceable: true,
            localities: [
              { name: 'Indiranagar', lat: 12.9784, lng: 77.6408, road: '100 Feet Road', landmark: 'Metro Station' },
              { name: 'Defence Colony', lat: 12.9731, lng: 77.6451, road: '6th Main Road', landmark: 'Defence Colony Park' },
            ],
          },
          { pincode: '560071', isServiceable: true, localities: [{ name: 'Domlur', lat: 12.961, lng: 77.6387, road: 'Domlur Layout Main Road', landmark: 'Domlur Club' }] },
          { pincode: '560034', isServiceable: true, localities: [{ name: 'Koramangala', lat: 12.9352, lng: 77.6245, road: '80 Feet Road', landmark: 'Wipro Park' }] },
          { pincode: '560095', isServiceable: true, localities: [{ name: 'Koramangala 8th Block', lat: 12.9409, lng: 77.6172, road: '20th Main Road', landmark: 'Post Office' }] },
          { pincode: '560102', isServiceable: true, isFullyServiceable: true, localities: [{ name: 'HSR Layout', lat: 12.9116, lng: 77.6389, road: '27th Main Road', landmark: 'BDA Complex' }] },
          { pincode: '560076', isServiceable: true, localities: [{ name: 'BTM Layout', lat: 12.9166, lng: 77.6101, road: '16th Main Road', landmark: 'Madiwala Lake' }] },
          { pincode: '560041', isServiceable: true, localities: [{ name: 'Jayanagar', lat: 12.925, lng: 77.5938, road: '11th Main Road', landmark: 'Cool Joint Corner' }] },
          { pincode: '560078', isServiceable: true, localities: [{ name: 'JP Nagar', lat: 12.9063, lng: 77.5857, road: '24th Main Road', landmark: 'Mini Forest' }] },
          { pincode: '560005', isServiceable: true, localities: [{ name: 'Frazer Town', lat: 12.9988, lng: 77.6126, road: 'Mosque Road', landmark: 'Coles Park' }] },
          { pincode: '560003', isServiceable: true, localities: [{ name: 'Malleshwaram', lat: 13.0031, lng: 77.5643, road: 'Sampige Road', landmark: '18th Cross' }] },
          { pincode: '560010', isServiceable: true, localities: [{ name: 'Rajajinagar', lat: 12.9915, lng: 77.5521, road: 'Dr Rajkumar Road', landmark: 'Navrang Circle' }] },
          { pincode: '560024', isServiceable: true, localities: [{ name: 'Hebbal', lat: 13.0358, lng: 77.597, road: 'Bellary Road', landmark: 'Hebbal Lake' }] },
          { pincode: '560037', isServiceable: true, localities: [{ name: 'Marathahalli', lat: 12.9591, lng: 77.6974, road: 'Outer Ring Road', landmark: 'Kalamandir' }] },
          { pincode: '560103', isServiceable: true, localities: [{ name: 'Bellandur', lat: 12.9304, lng: 77.6784, road: 'Green Glen Layout Road', landmark: 'Central Mall' }] },
          { pincode: '560066', isServiceable: true, isScheduledOnly: true, localities: [{ name: 'Whitefield', lat: 12.9698, lng: 77.75, road: 'Whitefield Main Road', landmark: 'Inner Circle' }] },
          { pincode: '560100', isServiceable: true, isScheduledOnly: true, localities: [{ name: 'Electronic City', lat: 12.8452, lng: 77.6602, road: 'Neeladri Road', landmark: 'Phase 1 Flyover' }] },
          { pincode: '560064', isServiceable: true, isScheduledOnly: true, localities: [{ name: 'Yelahanka', lat: 13.1007, lng: 77.5963, road: 'Doddaballapur Road', landmark: 'New Town Park' }] },
          { pincode: '562110', isServiceable: false, localities: [{ name: 'Devanahalli', lat: 13.2468, lng: 77.712, road: 'Fort Road', landmark: 'Devanahalli Fort' }] },
        ],
      },
      {
        name: 'Mumbai', aliases: ['Bombay'], state: 'Maharashtra', popular: true, lat: 19.076, lng: 72.8777,
        stores: { standard: '2', express: '22', klvDaily: '42' }, hasModeSwitch: true, dailyInStandardSlot: true,
        pincodes: [
          {
            pincode: '400050', isServiceable: true,
            localities: [
              { name: 'Bandra West', lat: 19.0596, lng: 72.8355, road: 'Hill Road', landmark: 'Almeida Park' },
              { name: 'Pali Hill', lat: 19.0668, lng: 72.8296, road: 'Nargis Dutt Road', landmark: 'Pali Market' },
            ],
          },
          { pincode: '400052', isServiceable: true, localities: [{ name: 'Khar West', lat: 19.0728, lng: 72.8362, road: 'Linking Road', landmark: 'Khar Gymkhana' }] },
          { pincode: '400049', isServiceable: true, localities: [{ name: 'Juhu', lat: 19.1075, lng: 72.8293, road: 'Juhu Tara Road', landmark: 'Juhu Circle' }] },
          { pincode: '400053', isServiceable: true, localities: [{ name: 'Andheri West', lat: 19.1364, lng: 72.8296, road: 'New Link Road', landmark: 'Lokhandwala Lake' }] },
          { pincode: '400064', isServiceable: true, localities: [{ name: 'Malad West', lat: 19.1874, lng: 72.8484, road: 'SV Road', landmark: 'Orlem Church' }] },
          { pincode: '400076', isServiceable: true, isFullyServiceable: true, localities: [{ name: 'Powai', lat: 19.1176, lng: 72.906, road: 'Central Avenue', landmark: 'Powai Lake' }] },
          { pincode: '400077', isServiceable: true, localities: [{ name: 'Ghatkopar East', lat: 19.079, lng: 72.908, road: 'MG Road', landmark: 'Tilak Garden' }] },
          { pincode: '400071', isServiceable: true, localities: [{ name: 'Chembur', lat: 19.0522, lng: 72.9005, road: 'Central Avenue Road', landmark: 'Diamond Garden' }] },
          { pincode: '400028', isServiceable: true, localities: [{ name: 'Dadar West', lat: 19.0213, lng: 72.8424, road: 'Gokhale Road', landmark: 'Shivaji Park' }] },
          { pincode: '400018', isServiceable: true, localities: [{ name: 'Worli', lat: 19.0096, lng: 72.8187, road: 'Annie Besant Road', landmark: 'Worli Naka' }] },
          { pincode: '400005', isServiceable: true, localities: [{ name: 'Colaba', lat: 18.9167, lng: 72.8277, road: 'Colaba Causeway', landmark: 'Sassoon Dock' }] },
          { pincode: '400702', isServiceable: false, localities: [{ name: 'Uran', lat: 18.8767, lng: 72.94, road: 'Uran Panvel Road', landmark: 'Uran Market' }] },
        ],
      },
      {
        name: 'Chennai', aliases: ['Madras'], state: 'Tamil Nadu', popular: true, lat: 13.0627, lng: 80.2407,
        stores: { standard: '3', express: '23', klvDaily: '43' }, dailyInStandardSlot: true, dynamicDeliveryTime: true,
        pincodes: [
          { pincode: '600017', isServiceable: true, localities: [{ name: 'T Nagar', lat: 13.0418, lng: 80.2341, road: 'Usman Road', landmark: 'Panagal Park' }] },
          {
            pincode: '600020', isServiceable: true,
            localities: [
              { name: 'Adyar', lat: 13.0012, lng: 80.2565, road: 'Lattice Bridge Road', landmark: 'Adyar Depot' },
              { name: 'Kasturba Nagar', lat: 13.0063, lng: 80.2496, road: '3rd Main Road', landmark: 'Railway Station' },
            ],
          },
          { pincode: '600090', isServiceable: true, localities: [{ name: 'Besant Nagar', lat: 13.0003, lng: 80.2667, road: '2nd Avenue', landmark: 'Elliots Beach' }] },
          { pincode: '600004', isServiceable: true, localities: [{ name: 'Mylapore', lat: 13.0339, lng: 80.2687, road: 'Luz Church Road', landmark: 'Nageswara Rao Park' }] },
          { pincode: '600034', isServiceable: true, localities: [{ name: 'Nungambakkam', lat: 13.0569, lng: 80.2425, road: 'College Road', landmark: 'Independence Park' }] },
          { pincode: '600040', isServiceable: true, localities: [{ name: 'Anna Nagar', lat: 13.085, lng: 80.2101, road: '2nd Avenue', landmark: 'Tower Park' }] },
          { pincode: '600042', isServiceable: true, isFullyServiceable: true, localities: [{ name: 'Velachery', lat: 12.9815, lng: 80.218, road: 'Vijaya Nagar Main Road', landmark: 'Velachery Lake' }] },
          { pincode: '600041', isServiceable: true, localities: [{ name: 'Thiruvanmiyur', lat: 12.983, lng: 80.2594, road: 'East Coast Road', landmark: 'RTO Signal' }] },
          { pincode: '600116', isServiceable: true, isScheduledOnly: true, localities: [{ name: 'Porur', lat: 13.0382, lng: 80.1565, road: 'Arcot Road', landmark: 'Porur Junction' }] },
          { pincode: '603104', isServiceable: false, localities: [{ name: 'Mahabalipuram', lat: 12.6208, lng: 80.1925, road: 'East Raja Street', landmark: 'Shore Temple' }] },
        ],
      },
      {
        name: 'Hyderabad', aliases: ['Secunderabad', 'Cyberabad'], state: 'Telangana', popular: true, lat: 17.425, lng: 78.45,
        stores: { standard: '4', miniFactory: '34', klvDaily: '44' }, dailyInStandardSlot: true, miniFactoryAsFactory: true,
        pincodes: [
          { pincode: '500034', isServiceable: true, localities: [{ name: 'Banjara Hills', lat: 17.4138, lng: 78.4398, road: 'Road No. 12', landmark: 'Lotus Pond' }] },
          { pincode: '500033', isServiceable: true, localities: [{ name: 'Jubilee Hills', lat: 17.4326, lng: 78.4071, road: 'Road No. 36', landmark: 'Check Post' }] },
          { pincode: '500032', isServiceable: true, localities: [{ name: 'Gachibowli', lat: 17.4401, lng: 78.3489, road: 'Old Mumbai Highway', landmark: 'Stadium' }] },
          { pincode: '500081', isServiceable: true, isFullyServiceable: true, localities: [{ name: 'Madhapur', lat: 17.4483, lng: 78.3915, road: 'Ayyappa Society Main Road', landmark: 'Durgam Cheruvu' }] },
          { pincode: '500084', isServiceable: true, localities: [{ name: 'Kondapur', lat: 17.4697, lng: 78.3578, road: 'Kothaguda Road', landmark: 'Botanical Garden' }] },
          { pincode: '500072', isServiceable: true, localities: [{ name: 'Kukatpally', lat: 17.4948, lng: 78.3996, road: 'KPHB Main Road', landmark: 'Forum Mall' }] },
          { pincode: '500016', isServiceable: true, localities: [{ name: 'Begumpet', lat: 17.4447, lng: 78.4664, road: 'Sardar Patel Road', landmark: 'Lifestyle Building' }] },
          { pincode: '500029', isServiceable: true, localities: [{ name: 'Himayatnagar', lat: 17.4026, lng: 78.484, road: 'Himayatnagar Main Road', landmark: 'Liberty Circle' }] },
          { pincode: '500026', isServiceable: true, isScheduledOnly: true, localities: [{ name: 'West Marredpally', lat: 17.4501, lng: 78.5081, road: 'Nehru Nagar Road', landmark: 'Nehru Nagar Park' }] },
        ],
      },
      {
        name: 'Mysuru', aliases: [], state: 'Karnataka', popular: false, lat: 12.3242, lng: 76.6321,
        stores: {},
        pincodes: [
          { pincode: '570002', isServiceable: false, localities: [{ name: 'Vontikoppal', lat: 12.3242, lng: 76.6321, road: 'Kalidasa Road', landmark: 'Cheluvamba Park' }] },
        ],
      },
    ],
  },
  {
    code: 'AE', name: 'UAE', area: 'United Arab Emirates', mainCity: 'UAE', phoneCode: '+971',
    cities: [
      {
        name: 'Dubai', aliases: [], state: 'Dubai', popular: true, lat: 25.18, lng: 55.28,
        stores: { standard: '5', express: '25', miniFactory: '35', klvDaily: '45' }, combinedExpressTile: true,
        pincodes: [
          {
            pincode: '999999', isServiceable: true,
            localities: [
              { name: 'Al Barsha', lat: 25.1107, lng: 55.2003, road: 'Al Barsha Road', landmark: 'Pond Park' },
              { name: 'Al Karama', lat: 25.247, lng: 55.304, road: 'Kuwait Street', landmark: 'Karama Centre' },
              { name: 'Al Quoz', lat: 25.137, lng: 55.24, road: 'Al Khail Road', landmark: 'Al Quoz Pond Park' },
              { name: 'Bur Dubai', lat: 25.2552, lng: 55.2972, road: 'Khalid Bin Al Waleed Road', landmark: 'Textile Souk' },
              { name: 'Business Bay', lat: 25.185, lng: 55.272, road: 'Marasi Drive', landmark: 'Bay Avenue' },
              { name: 'Deira', lat: 25.2697, lng: 55.3195, road: 'Al Rigga Road', landmark: 'Clock Tower' },
              { name: 'Dubai Marina', lat: 25.0785, lng: 55.1423, road: 'Al Marsa Street', landmark: 'Marina Walk' },
              { name: 'Jumeirah', lat: 25.2048, lng: 55.2485, road: 'Al Wasl Road', landmark: 'Jumeirah Mosque' },
              { name: 'Mirdif', lat: 25.221, lng: 55.417, road: 'Algeria Road', landmark: 'Mushrif Park' },
            ],
          },
        ],
      },
      {
        name: 'Sharjah', aliases: [], state: 'Sharjah', popular: true, lat: 25.325, lng: 55.405,
        stores: { standard: '5', express: '26', klvDaily: '45' }, dailyInStandardSlot: true,
        pincodes: [
          {
            pincode: '999999', isServiceable: true,
            localities: [
              { name: 'Al Majaz', lat: 25.325, lng: 55.387, road: 'Corniche Street', landmark: 'Majaz Waterfront' },
              { name: 'Al Nahda', lat: 25.303, lng: 55.378, road: 'Al Nahda Street', landmark: 'Al Nahda Park' },
              { name: 'Al Qasimia', lat: 25.347, lng: 55.4, road: 'King Abdul Aziz Street', landmark: 'Rolla Square' },
              { name: 'Muwaileh', lat: 25.304, lng: 55.458, road: 'University City Road', landmark: 'City Centre' },
            ],
          },
        ],
      },
      {
        name: 'Abu Dhabi', aliases: [], state: 'Abu Dhabi', popular: true, lat: 24.455, lng: 54.4,
        stores: { standard: '5' },
        pincodes: [
          {
            pincode: '999999', isServiceable: true,
            localities: [
              { name: 'Al Khalidiyah', lat: 24.469, lng: 54.35, road: 'Zayed The First Street', landmark: 'Khalidiyah Park' },
              { name: 'Al Mushrif', lat: 24.441, lng: 54.385, road: 'Al Karamah Street', landmark: 'Umm Al Emarat Park' },
              { name: 'Al Reem Island', lat: 24.499, lng: 54.406, road: 'Reem Boulevard', landmark: 'Reem Central Park' },
            ],
          },
        ],
      },
      {
        name: 'Fujairah', aliases: [], state: 'Fujairah', popular: false, lat: 25.1435, lng: 56.343,
        stores: {},
        pincodes: [
          { pincode: '999999', isServiceable: false, localities: [{ name: 'Al Faseel', lat: 25.1435, lng: 56.343, road: 'Corniche Road', landmark: 'Family Park' }] },
        ],
      },
    ],
  },
  {
    code: 'OM', name: 'Oman', area: 'Oman', mainCity: 'Oman', phoneCode: '+968',
    cities: [
      {
        name: 'Muscat', aliases: ['Masqat'], state: 'Muscat', popular: true, lat: 23.593, lng: 58.44,
        stores: { standard: '6', express: '27' },
        pincodes: [
          {
            pincode: '999998', isServiceable: true,
            localities: [
              { name: 'Al Khuwair', lat: 23.593, lng: 58.431, road: 'Al Khuwair Street', landmark: 'Ministries Park' },
              { name: 'Azaiba', lat: 23.596, lng: 58.36, road: '18th November Street', landmark: 'Azaiba Garden' },
              { name: 'Al Ghubra', lat: 23.59, lng: 58.396, road: 'Al Ghubra Street', landmark: 'Grand Mosque' },
              { name: 'Qurum', lat: 23.606, lng: 58.484, road: 'Al Qurum Street', landmark: 'Qurum Natural Park' },
              { name: 'Ruwi', lat: 23.595, lng: 58.545, road: 'Ruwi High Street', landmark: 'Clock Tower' },
            ],
          },
        ],
      },
      {
        name: 'Seeb', aliases: ['As Seeb'], state: 'Muscat', popular: true, lat: 23.6, lng: 58.22,
        stores: { standard: '6', miniFactory: '37' }, miniFactoryAsFactory: true,
        pincodes: [
          {
            pincode: '999998', isServiceable: true,
            localities: [
              { name: 'Al Hail', lat: 23.625, lng: 58.245, road: 'Al Hail Street', landmark: 'Seeb Beach' },
              { name: 'Al Khoud', lat: 23.588, lng: 58.177, road: 'Al Khoud Street', landmark: 'University Gate' },
              { name: 'Al Mawaleh', lat: 23.589, lng: 58.253, road: 'Al Mawaleh Street', landmark: 'Fruit Market' },
            ],
          },
        ],
      },
      {
        name: 'Nizwa', aliases: [], state: 'Ad Dakhiliyah', popular: false, lat: 22.8906, lng: 57.5306,
        stores: {},
        pincodes: [
          { pincode: '999998', isServiceable: false, localities: [{ name: 'Firq', lat: 22.8906, lng: 57.5306, road: 'Sultan Qaboos Street', landmark: 'Nizwa Souq' }] },
        ],
      },
    ],
  },
];

/** Points at sea and in another country, to test locations without delivery. */
export const remotePoints = {
  arabianSea: { lat: 16.2, lng: 69.4 },
  bayOfBengal: { lat: 13.1, lng: 83.2 },
  london: { lat: 51.5074, lng: -0.1278 },
};
